#include "engine/draw/CameraRig.h"

#include "engine/motion/Curve.h"
#include "engine/time/Clock.h"

namespace engine {

static std::vector<CameraRig*>& ActiveRigs() {
    static PerRun<std::vector<CameraRig*>> rigs;
    return *rigs;
}
const std::vector<CameraRig*>& CameraRig::AllActive() { return ActiveRigs(); }

Vec3 CameraRig::Goal() const { return follow ? follow->Position() + offset : Owner().Position(); }

void CameraRig::Arrive() {
    place_ = Goal();
    velocity_ = Vec3(0);
}

void CameraRig::OnEnabled() {
    ActiveRigs().push_back(this);
    Arrive();
}
void CameraRig::OnDisabled() { std::erase(ActiveRigs(), this); }

void CameraRig::Follow() {
    const Vec3 goal = Goal();
    for (int axis = 0; axis < 3; ++axis) {
        place_[axis] = damping[axis] > 0
                           ? SmoothDamp(place_[axis], goal[axis], velocity_[axis], damping[axis], TheClock().delta)
                           : goal[axis];
    }
}

}  // namespace engine
