#include "game/safemode/tabbyfray/bosses/BossAtkWarning.h"

#include "engine/draw/Camera.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"

namespace game::tabbyfray {

void BossAtkWarning::SetWarning(bool w) {
    isWarning = w;
    if (w) blink_.timer = 0;
}
void BossAtkWarning::SetInitialPosition() { _initialPosition = PlayerMgr::Instance().PlayerPos(); }

engine::Vec3 BossAtkWarning::PlaceOf(int type) const {
    const engine::Camera* camera = engine::Camera::Main();
    if (type == 2) return _initialPosition;
    if (type != 1 || !camera) return PlayerMgr::Instance().PlayerPos();
    const engine::Vec3 edge = camera->ViewportToWorld({1, 0.5f, 0});
    return {edge.x - 0.5f, edge.y, 0};
}
void BossAtkWarning::OnFrame() {
    if (!isWarning) return;
    Owner().SetPosition(PlaceOf(warningType));
    blink_.Step(Owner().Get<engine::SpriteRenderer>(), shrinkTime);
}

}  // namespace game::tabbyfray
