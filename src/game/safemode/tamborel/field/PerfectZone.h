#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace game::tamborel {

struct PerfectZoneConfig {  // all in percent of what the camera sees
    float CenterPointPercentFromBottom = 20, HeightPercent = 10, WidthPercent = 100;
    DESCRIBED(PerfectZoneConfig, CenterPointPercentFromBottom, HeightPercent, WidthPercent)
};

// A frame around the place where fruit lands. Its object is moved and scaled to it.
class PerfectZone final : public engine::Component {
public:
    PerfectZoneConfig config;
    engine::Ref<engine::Camera> targetCamera;  // the main camera when none is set

    void UpdateConfig(const PerfectZoneConfig& newConfig);
    const PerfectZoneConfig& GetConfig() const { return config; }
    bool IsPointInPerfectZone(engine::Vec3 worldPoint) const;
    engine::Vec3 GetWorldCenterPoint() const { return worldCenterPoint; }
    engine::Vec2 GetWorldSize() const { return worldSize; }
    engine::Bounds GetBounds() const;
    engine::Vec3 GetRandomPointInZone() const;
    DESCRIBED(PerfectZone, config, targetCamera)

private:
    void OnFirstFrame() override { UpdateConfig(config); }
    engine::Vec3 worldCenterPoint{0};
    engine::Vec2 worldSize{0};
};

}  // namespace game::tamborel
