#pragma once
#include "engine/scene/Component.h"
#include "engine/space/Space.h"

namespace game::tabbyfray {

// Feels the ground and the walls around its object, and whether the way ahead is free.
class PhysicsCheck final : public engine::Component {
public:
    bool manual = false;  // keeps the offsets of the sides
    float checkRadius = 0.1f;
    engine::LayerMask groundLayer = 1;
    engine::Vec2 bottomOffset{0}, leftOffset{0}, rightOffset{0};
    bool isGround = false, touchLeftWall = false, touchRightWall = false;

    void Check();
    bool CanMove() const;  // whether the hero's next step is free; shows a tip when it is not
    static bool CanMove(const engine::Collider& body, int distance);
    bool PlayerIsLeft() const;
    DESCRIBED(PhysicsCheck, manual, checkRadius, groundLayer, bottomOffset, leftOffset, rightOffset)

private:
    void OnCreated() override;
    void OnFrame() override { Check(); }
};

}  // namespace game::tabbyfray
