#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// Drifts to the left until it has left the level. Unused in the game.
class MoveNegativeX final : public engine::Component {
public:
    float moveSpeed = 5;
    bool isHide = false;
    DESCRIBED(MoveNegativeX, moveSpeed)

private:
    void OnFrame() override {
        constexpr float kEnd = -30;
        if (isHide) return;
        Owner().SetPosition(Owner().Position() - engine::Vec3(moveSpeed * engine::TheClock().delta, 0, 0));
        if (Owner().Position().x >= kEnd) return;
        isHide = true;
        Owner().SetActive(false);
    }
};

}  // namespace game::tabbyfray
