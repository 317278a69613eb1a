#pragma once
#include "engine/scene/Entity.h"

namespace engine {

// A place from which a scene can be seen; a CameraDirector shows the active one of the highest priority, and of equal
// ones the one that was switched on last. It follows something, or stands where its object stands.
class CameraRig final : public Component {
public:
    int priority = 10;
    Ref<Entity> follow;
    Vec3 offset{0};   // from what it follows
    Vec3 damping{0};  // seconds it lags behind, along each axis
    float size = 0;   // half the height of what is seen; 0: the camera's own

    Vec3 Place() const { return place_; }
    void Arrive();                                      // at once, without the lag
    void Follow();                                      // for a frame; a director does it for the rig it shows
    static const std::vector<CameraRig*>& AllActive();  // in the order they were switched on
    DESCRIBED(CameraRig, priority, follow, offset, damping, size, Arrive)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    Vec3 Goal() const;
    Vec3 place_{0}, velocity_{0};
};

}  // namespace engine
