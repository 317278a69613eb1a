#pragma once
#include "engine/scene/Component.h"

namespace game::brawnlark {

class SyncedAnimator;

// The partner on the balcony. She demonstrates the moves that the player has to repeat.
class Date final : public engine::Component {
public:
    engine::Ref<SyncedAnimator> syncedAnimator;
    void TriggerAnimation(const std::string& key, float beatStart, float beatCount);
    DESCRIBED(Date, syncedAnimator)
};

}  // namespace game::brawnlark
