#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace game {

class GamePlayTapEffect;
class StartNoteIdleFX;
class ThemeShop;
class TileStart;

// Gives each start tile its idle hint once the song is revealed, and flashes the tile when it starts a round.
class StartingSceneFXController : public Listener, public Injected<StartingSceneFXController> {
public:
    engine::Ref<StartNoteIdleFX> _startNoteIdleFX;   // a template: each copy ends with its tile
    engine::Ref<GamePlayTapEffect> _startTapEffect;  // also a template
    engine::Ref<engine::Entity> _effectParent;

    void Construct(ThemeShop* themeShop, SignalBus* signalBus);
    DESCRIBED(StartingSceneFXController, _startNoteIdleFX, _startTapEffect, _effectParent)

private:
    void OnEnabled() override;
    void OnSetUp() { Start(SetUpTile()); }
    engine::Routine SetUpTile();
    void OnVisualShown();
    void OnGameStart(int loop);
    void FlashStartTile();
    bool MayShow() const;

    engine::Ref<ThemeShop> _themeShop;
    SignalBus* _signalBus = nullptr;
    engine::Ref<TileStart> _currentTileStart;
    engine::Ref<StartNoteIdleFX> idle_;
    bool _isTutorialDone = false, isRevealed_ = false;
};

}  // namespace game
