#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace engine {
class SongPlayer;
}

namespace game {

class GamePlayCore;
class SignalBus;
class TileBase;
class TileStart;
struct Message;

// Leads through a play, from the song's files to its end.
class GamePlaySceneController : public engine::Component, public Injected<GamePlaySceneController> {
public:
    bool isInSafetyNet = false;
    bool bIsReviveTileShowing = false;
    bool IsEndLessPopupShowing = false;
    std::string reasonGameLose;  // "wrong_note", "red_tile_note" or "tile_go_out_of_screen"
    engine::Ref<TileStart> startTile;
    engine::Ref<engine::SongPlayer> song;
    std::vector<engine::Ref<TileBase>> tiles;  // templates of the theme

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    void ReloadTileSet();

    DESCRIBED(GamePlaySceneController, startTile, song, tiles)

private:
    void OnFirstFrame() override;
    void OnDestroyed() override;
    void OnLose();
    void OnEndGame(const Message& message);
    engine::Routine PlayAgain(double pause);
    SignalBus* signalBus_ = nullptr;
};

}  // namespace game
