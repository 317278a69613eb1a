#include "game/songlists/older/parts/TouchZone.h"

#include "game/config/abtest/AbtestController.h"
#include "game/ui/states/VisualState.h"

namespace game {

void ShowTouchZone(VisualState* zone) {
    if (zone) zone->SetState(1 + AbtestController::Instance().GetOptionAb("AB_TOUCH_ZONE_BTN_PLAY"));
}

}  // namespace game
