#pragma once
// Signals within a play scene about a lost round and the way back into it.
#include "engine/base/events/Delegate.h"
#include "engine/base/math/Math.h"
#include "game/session/losing/OnLoseProcessContext.h"

namespace game {

struct PlayerFailSignal {
    engine::Vec3 TileLosePosition{0};
};
struct CameraLoseProgressCompleteSignal {};  // the lowest tile stands on the perfect line

// --- the player may come back: the revive screen asks, or the continue popup
struct ShowReviveAdsPopupSignal {
    engine::Ref<TileBase> TileFail, LowestTile;
    engine::Vec3 TileFailPosition{0};
    engine::Delegate<void()> OnReviveAdsTrigger;  // shows the video
    engine::Delegate<void()> OnTimeOutRevive;     // ends the play
};
struct TriggerOldReviveVisualSignal {};

// --- while it is asked
struct ReviveTimeCountdownSignal {
    float CountdownTime = 0;            // seconds left
    float CountdownTimeNormalized = 0;  // from 1 to 0
};
struct ReviveInsufficientCoinsSignal {
    bool IsInsufficient = false;
};

// --- the answers
struct ReviveSignal {};  // the player is back
struct ReviveTimeOutSignal {};
struct ReplayButtonClickedSignal {};

}  // namespace game
