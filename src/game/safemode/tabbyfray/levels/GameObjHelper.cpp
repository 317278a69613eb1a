/*
 * Places copies of objects ahead of the hero, counted in his steps, and measures half the height
 * of a collider.
 */
#include "game/safemode/tabbyfray/levels/GameObjHelper.h"

#include "engine/space/Collider.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"

namespace game::tabbyfray {

engine::Entity& GameObjHelper::CreateObjToPlayer(const engine::Entity& original, int stepToPlayer) const {
    const PlayerMgr& mgr = PlayerMgr::Instance();
    // With the hero at x = 10 and a step of 3 along x, a stepToPlayer of 2 gives x = 16.
    const engine::Vec3 place = mgr.PlayerPos() + mgr.MoveStepVector() * static_cast<float>(stepToPlayer);
    return engine::TheWorld().Copy(original, nullptr, [&](engine::Entity& made) {
        made.SetPosition(place);
        const auto* collider = made.Get<engine::Collider>();
        // A box 2 wide and 4 high shifts the copy by (1, 2), which brings the lower left corner of
        // a centred box to the place.
        if (collider) made.SetPosition(place + engine::Vec3(collider->Box().width, collider->Box().height, 0) / 2.0f);
    });
}
float GameObjHelper::GetHalfYCollder(const engine::Entity* object) {
    const auto* collider = object ? object->Get<engine::Collider>() : nullptr;
    return collider ? collider->Box().height / 2 : 0;
}

}  // namespace game::tabbyfray
