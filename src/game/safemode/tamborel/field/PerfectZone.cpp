/*
 * Turns percentages of the camera's view into a centre and size in world units, which the queries
 * then use. They hold zeros until UpdateConfig has run with a camera, and don't follow later
 * camera changes by themselves.
 */
#include "game/safemode/tamborel/field/PerfectZone.h"

#include "engine/base/math/Random.h"
#include "game/safemode/tamborel/field/CameraView.h"

namespace game::tamborel {

void PerfectZone::UpdateConfig(const PerfectZoneConfig& newConfig) {
    config = newConfig;
    const engine::Camera* camera = targetCamera ? targetCamera.Get() : engine::Camera::Main();
    if (!camera) return;
    const CameraView view(*camera);
    // With the default config, a view 20 wide and 10 high puts the centre 2 above the lower edge
    // and makes the zone 20 by 1.
    worldCenterPoint = {view.middle.x, view.HeightAt(config.CenterPointPercentFromBottom), view.middle.z};
    worldSize = engine::Vec2(view.width * config.WidthPercent, view.height * config.HeightPercent) / 100.0f;
    Owner().SetPosition(worldCenterPoint);
    Owner().SetLocalScale({worldSize, 1});
}

// Points on the edge count as inside, and depth is ignored.
bool PerfectZone::IsPointInPerfectZone(engine::Vec3 worldPoint) const {
    const engine::Vec3 distance = glm::abs(worldPoint - worldCenterPoint);
    return distance.x <= worldSize.x / 2 && distance.y <= worldSize.y / 2;
}

engine::Bounds PerfectZone::GetBounds() const {
    const engine::Vec3 half(worldSize / 2.0f, 0);
    return {worldCenterPoint - half, worldCenterPoint + half};
}

engine::Vec3 PerfectZone::GetRandomPointInZone() const {
    constexpr float kDepth = 15;
    const auto within = [](float middle, float size) {
        return engine::TheRandom().Float(middle - size / 2, middle + size / 2);
    };
    return {within(worldCenterPoint.x, worldSize.x), within(worldCenterPoint.y, worldSize.y), kDepth};
}

}  // namespace game::tamborel
