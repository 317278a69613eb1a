#pragma once
// Signals within a play scene about a lost round and the way back into it.
#include "engine/base/Delegate.h"
#include "engine/base/Math.h"
#include "game/session/losing/OnLoseProcessContext.h"

namespace game {

struct PlayerFailSignal {
    engine::Vec3 TileLosePosition{0};
};
struct CameraLoseProgressCompleteSignal {};  // the lowest tile stands on the perfect line
struct ReviveSignal {};                      // the player is back
// The player may come back. One of the two is called, once.
struct ShowReviveAdsPopupSignal {
    engine::Ref<TileBase> TileFail, LowestTile;
    engine::Vec3 TileFailPosition{0};
    engine::Delegate<void()> OnReviveAdsTrigger, OnTimeOutRevive;
};

}  // namespace game
