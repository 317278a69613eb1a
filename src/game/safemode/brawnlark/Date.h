#pragma once
#include "engine/scene/Component.h"

namespace game::brawnlark {

class SyncedAnimator;

// The lady on the balcony, who shows the moves.
class Date final : public engine::Component {
public:
    engine::Ref<SyncedAnimator> syncedAnimator;
    void TriggerAnimation(const std::string& key, float beatStart, float beatCount);
    DESCRIBED(Date, syncedAnimator)
};

}  // namespace game::brawnlark
