#include "engine/draw/CameraDirector.h"

#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/draw/CameraRig.h"
#include "engine/time/Clock.h"

namespace engine {

void CameraDirector::Choose() {
    CameraRig* best = nullptr;
    for (CameraRig* rig : CameraRig::AllActive()) {
        if (!best || rig->priority >= best->priority) best = rig;
    }
    if (best == Current()) return;
    if (best) best->Arrive();
    const bool cuts = !current_ || !best || blend <= 0;
    current_ = best;
    from_ = place_;
    if (Camera* camera = Owner().Get<Camera>()) fromSize_ = camera->orthographicSize;
    left_ = cuts ? 0 : blend;
}

void CameraDirector::Cut() {
    if (Camera* camera = Owner().Get<Camera>(); camera && ownSize_ == 0) ownSize_ = camera->orthographicSize;
    place_ = Owner().Position();
    Choose();
    left_ = 0;
    if (current_) current_->Arrive();
}

void CameraDirector::Shake(Vec3 strength, float seconds) {
    const float now = shakeSeconds_ > 0 ? glm::length(strength_) * shakeLeft_ / shakeSeconds_ : 0;
    if (seconds <= 0 || glm::length(strength) < now) return;
    strength_ = strength;
    shakeSeconds_ = shakeLeft_ = seconds;
}

// Three waves of unequal length, so that it never looks like a circle. A run shows the same shake every time.
Vec3 CameraDirector::Shaken() {
    if (shakeLeft_ <= 0) return Vec3(0);
    shakeLeft_ -= TheClock().delta;
    if (shakeLeft_ <= 0) return Vec3(0);
    const float t = (shakeSeconds_ - shakeLeft_) * 60;
    return strength_ * (shakeLeft_ / shakeSeconds_) * Vec3(std::cos(t * 1.1f), std::sin(t * 1.7f), std::cos(t * 0.7f));
}

void CameraDirector::OnLateFrame() {
    Choose();
    Camera* camera = Owner().Get<Camera>();
    if (current_) {
        left_ = std::max(0.0f, left_ - TheClock().delta);
        const float part = left_ > 0 ? Eased(ease, 1 - left_ / blend) : 1;
        current_->Follow();
        place_ = glm::mix(from_, current_->Place(), part);
        const float size = current_->size > 0 ? current_->size : ownSize_;
        if (camera) camera->orthographicSize = glm::mix(fromSize_, size, part);
    }
    Owner().SetPosition(place_ + Shaken());
}

}  // namespace engine
