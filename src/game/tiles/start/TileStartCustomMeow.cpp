#include "game/tiles/start/TileStartCustomMeow.h"

#include "engine/ui/Label.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileStartCustomMeow::ShowAtLane(int newLane) {
    TileStartCustom::ShowAtLane(newLane);
    TovHelpers::SetY(Owner(), PlaceOfLine());
}

void TileStartCustomMeow::HideAdsStateUnlock() {
    TileStartCustom::HideAdsStateUnlock();
    if (textStart) textStart->Owner().SetActive(false);
}

}  // namespace game
