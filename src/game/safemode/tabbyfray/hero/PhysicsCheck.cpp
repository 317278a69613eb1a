/*
 * Answers questions about the surroundings with queries to the physics space. Check refreshes the
 * ground and wall flags every frame from offsets that OnCreated takes from the collider. The
 * CanMove and PlayerIsLeft queries run on demand and leave those flags alone.
 */
#include "game/safemode/tabbyfray/hero/PhysicsCheck.h"

#include "engine/space/Collider.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/core/DebugExt.h"
#include "game/safemode/tabbyfray/core/Layers.h"

namespace game::tabbyfray {

void PhysicsCheck::OnCreated() {
    const auto* coll = Owner().Get<engine::Collider>();
    if (manual || !coll) return;
    const float half = coll->Box().width / 2, middle = coll->Box().height / 2;
    // A box 2 wide with an offset of 0.5 puts the sides at 1.5 and -0.5. bottomOffset is not
    // derived and stays as it was set.
    rightOffset = {coll->Offset().x + half, middle};
    leftOffset = {coll->Offset().x - half, middle};
}

void PhysicsCheck::Check() {
    const engine::Vec2 here(Owner().Position());
    const auto touches = [&](engine::Vec2 offset) {
        return !engine::TheSpace().InCircle(here + offset, checkRadius, groundLayer).empty();
    };
    isGround = touches(bottomOffset);
    touchLeftWall = touches(leftOffset);
    touchRightWall = touches(rightOffset);
}

bool PhysicsCheck::CanMove() const {
    // The box lies to the right and a little up, whichever way the object faces.
    constexpr engine::Vec2 kAhead{5, 2}, kSize{10, 2};
    const auto found =
        engine::TheSpace().InBox(engine::Vec2(Owner().Position()) + kAhead, kSize, 0, MaskOf(kEnemyLayer, kObstacles));
    if (found.empty()) return true;
    DebugExt::LogEditor("检测到阻挡:{0}", found.front()->Owner().name);
    RhythmMgr::Instance().ShowPanelText(1203);
    return false;
}
bool PhysicsCheck::CanMove(const engine::Collider& body, int distance) {
    // Starts one unit past the right half of the box, so that the ray begins outside the body: at
    // width 2 that is 2 from its position.
    const engine::Vec2 from = engine::Vec2(body.Owner().Position()) + engine::Vec2(body.Box().width / 2 + 1, 0);
    // Interactable things block here too, unlike in the hero's own check, and no tip is shown.
    return engine::TheSpace()
        .Along(from, {1, 0}, static_cast<float>(distance), MaskOf(kEnemyLayer, kObstacles, kInteractable))
        .empty();
}
bool PhysicsCheck::PlayerIsLeft() const {
    return !engine::TheSpace().Along(engine::Vec2(Owner().Position()), {-1, 0}, 10, MaskOf(kPlayerLayer)).empty();
}

}  // namespace game::tabbyfray
