#pragma once
#include "engine/scene/Component.h"

namespace game {

class TileStart;

// Leads through a play, from the song's files to its end.
class GamePlaySceneController : public engine::Component {
public:
    bool isInSafetyNet = false;
    bool bIsReviveTileShowing = false;
    bool IsEndLessPopupShowing = false;
    std::string reasonGameLose;  // "wrong_note", "red_tile_note" or "tile_go_out_of_screen"
    engine::Ref<TileStart> startTile;

    void ReloadTileSet() {}

    DESCRIBED(GamePlaySceneController, startTile)
};

}  // namespace game
