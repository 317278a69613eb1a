#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}  // namespace engine

namespace game {

// Pins an object of the world to a point of a camera's view.
class TransformAnchor2D : public engine::Component {
public:
    engine::Vec2 _anchor{0};              // from (0, 0) at the lower left to (1, 1)
    engine::Vec2 _offset{0};              // in units
    engine::Ref<engine::Camera> _camera;  // none: the main one

    void SetAnchor(engine::Vec2 anchor) { _anchor = anchor; }
    void SetOffset(engine::Vec2 offset) { _offset = offset; }
    void UpdatePosition();
    DESCRIBED(TransformAnchor2D, _anchor, _offset, _camera, UpdatePosition)

private:
    void OnEnabled() override { UpdatePosition(); }
};

}  // namespace game
