#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Entity.h"

namespace game {

// Rewards that burst from one piece of interface and fly to their counter, above all screens and popups. They only
// show: pay first, then let them fly.
//
//     FlyRewards({.sprite = coin, .from = button, .to = counter, .count = 8, .onDone = {this, &Purse::Refresh}});
struct RewardFlight {
    engine::Ref<engine::Sprite> sprite{};
    engine::Ref<engine::Entity> from{}, to{};  // on any canvases
    int count = 8;
    float size = 72;
    float spread = 150;                      // how far they burst apart
    float seconds = 0.55f;                   // of the way to the counter
    float between = 0.05f;                   // from one to the next
    engine::Delegate<void(int)> onArrive{};  // for each, counted from 0
    engine::Delegate<void()> onDone{};       // exactly once, also when there is nowhere to fly
};
void FlyRewards(RewardFlight flight);

}  // namespace game
