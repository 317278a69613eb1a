#pragma once
#include "game/tiles/start/TileStartCustom.h"

namespace game {

// Stands on the line in every theme, and never shows a word.
class TileStartCustomMeow : public TileStartCustom {
public:
    void ShowAtLane(int newLane) override;
    void HideAdsStateUnlock() override;
    DESCRIBED(TileStartCustomMeow)
};

}  // namespace game
