#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Material;
}  // namespace engine

namespace game {

// A pattern behind the jukebox that scrolls, faster while the wheel turns.
class MoveBackgroundEffect : public engine::Component {
public:
    engine::Ref<engine::Image> _moveImage;
    engine::Vec2 _moveDirection{0, 1};
    engine::Vec2 _speedRange{0.02f, 0.6f};  // pictures a second: at rest, at full speed

    void UpdateSpeed(float speedProgress);
    void UpdateMoveDirection(engine::Vec2 direction) { _currentMoveDirection = direction; }
    void ResetMoveDirection() { _currentMoveDirection = _moveDirection; }
    DESCRIBED(MoveBackgroundEffect, _moveImage, _moveDirection, _speedRange)

private:
    void OnFirstFrame() override;
    engine::Ref<engine::Material> _moveMaterial;
    engine::Vec2 _currentOffset{0}, _currentMoveDirection{0};
};

}  // namespace game
