#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

enum class RewardCellState : int { Open, Locked, Claimed };

// A reward in its orb: a picture and an amount, dimmed while locked and ticked once claimed. See
// templates/kit/RewardCell.
class RewardCell : public engine::Component {
public:
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Label> amount;
    engine::Ref<engine::Entity> lock, tick;

    void Show(engine::Ref<engine::Sprite> picture, std::int64_t number);  // 0 shows no number
    void SetState(RewardCellState state);
    DESCRIBED(RewardCell, icon, amount, lock, tick)
};

}  // namespace game
