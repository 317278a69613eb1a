// What happens around the start tile.
#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"
#include "game/tiles/EffectPlayer.h"

namespace engine {
class Particles;
class Sprite;
}  // namespace engine

namespace game {

class GamePlayTapEffect;
class ThemeShop;
class TileStart;

// The hint on a waiting start tile: looping particles, and a sound every few seconds.
class StartNoteIdleFX : public EffectPlayer {
public:
    engine::Ref<engine::Particles> _mainSystem, _startTextSystem;
    engine::Ref<engine::Sprite> _defaultStartTextSprite;
    float _delayFirstHint = 5.3f, _delayRepeatHint = 4;

    void Play() override;
    void Clear() override { StopAndClear(); }
    void StopAndClear();
    void SetStartTextSprite(engine::Ref<engine::Sprite> sprite) const;
    void ResetIdleStartingText() const { SetStartTextSprite(_defaultStartTextSprite); }
    DESCRIBED(StartNoteIdleFX, _mainSystem, _startTextSystem, _defaultStartTextSprite, _delayFirstHint,
              _delayRepeatHint)

private:
    engine::Routine Hint();
    engine::Started _fxPlayingRoutine;
};

// Gives each start tile its idle hint once the song is revealed, and flashes the tile when it starts a round.
class StartingSceneFXController : public Listener, public Injected<StartingSceneFXController> {
public:
    engine::Ref<StartNoteIdleFX> _startNoteIdleFX;   // a template: each copy ends with its tile
    engine::Ref<GamePlayTapEffect> _startTapEffect;  // likewise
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

// An explosion at the start of each round: at once, or after a build-up, as the first note reaches the line.
class StartNoteExplosionFX : public Listener {
public:
    engine::Ref<engine::Particles> _buildUpExplosionFX, _instantExplosionFX;
    DESCRIBED(StartNoteExplosionFX, _buildUpExplosionFX, _instantExplosionFX)

private:
    void OnEnabled() override;
    engine::Routine Explode();
};

}  // namespace game
