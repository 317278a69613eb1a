#include "engine/draw/Camera.h"

#include "engine/draw/Drawing.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Entity.h"

namespace engine {

Camera* Camera::Main() {
    for (Camera* camera : TheDrawing().Cameras()) {
        if (camera->Owner().tag == "MainCamera") return camera;
    }
    return nullptr;
}

void Camera::OnEnabled() { TheDrawing().Add(*this); }
void Camera::OnDisabled() { TheDrawing().Remove(*this); }

Rect Camera::PixelRect() const {
    const Vec2 all = target ? target->Size() : TheScreen().Size();
    return {viewport.x * all.x, viewport.y * all.y, viewport.width * all.x, viewport.height * all.y};
}
float Camera::Aspect() const {
    const Rect r = PixelRect();
    return r.height > 0 ? r.width / r.height : 1;
}

Vec3 Camera::ScreenToViewport(Vec3 pixels) const {
    const Rect r = PixelRect();
    return {r.width > 0 ? (pixels.x - r.x) / r.width : 0, r.height > 0 ? (pixels.y - r.y) / r.height : 0, pixels.z};
}
Vec3 Camera::ViewportToScreen(Vec3 place) const {
    const Rect r = PixelRect();
    return {r.x + place.x * r.width, r.y + place.y * r.height, place.z};
}
Vec3 Camera::ViewportToWorld(Vec3 place) const {
    const Vec3 seen((place.x * 2 - 1) * orthographicSize * Aspect(), (place.y * 2 - 1) * orthographicSize, place.z);
    return Owner().Position() + Owner().Rotation() * seen;
}
Vec3 Camera::WorldToViewport(Vec3 world) const {
    const Vec3 seen = glm::inverse(Owner().Rotation()) * (world - Owner().Position());
    if (orthographicSize == 0) return {0.5f, 0.5f, seen.z};
    return {seen.x / (orthographicSize * Aspect()) * 0.5f + 0.5f, seen.y / orthographicSize * 0.5f + 0.5f, seen.z};
}

Mat4 Camera::ToClip() const {
    if (orthographicSize == 0) return Mat4(0);
    Mat4 clip = glm::mat4_cast(glm::inverse(Owner().Rotation()));
    clip[3] = clip * Vec4(-Owner().Position(), 1);
    const Vec4 scale(1 / (orthographicSize * Aspect()), 1 / orthographicSize, 0, 1);  // nothing is too near or too far
    for (int i = 0; i < 4; ++i) clip[i] *= scale;
    return clip;
}
Rect Camera::VisibleArea() const {
    Vec2 low(ViewportToWorld({0, 0, 0})), high = low;
    for (const Vec3 place : {Vec3(1, 0, 0), Vec3(1, 1, 0), Vec3(0, 1, 0)}) {
        const Vec2 at(ViewportToWorld(place));
        low = glm::min(low, at);
        high = glm::max(high, at);
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace engine
