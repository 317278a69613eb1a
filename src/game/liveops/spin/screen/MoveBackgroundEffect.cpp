/*
 * Scrolls a picture by moving the offset in its material, along a direction and at a pace the
 * caller chooses.
 */
#include "game/liveops/spin/screen/MoveBackgroundEffect.h"

#include "engine/draw/material/Material.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"

namespace game {

void MoveBackgroundEffect::OnFirstFrame() {
    if (_moveImage) _moveMaterial = _moveImage->OwnMaterial();
    ResetMoveDirection();
}

void MoveBackgroundEffect::UpdateSpeed(float speedProgress) {
    if (!_moveMaterial || !Active()) return;
    const float length = glm::length(_currentMoveDirection);
    // A zero direction stays zero instead of being divided by its length.
    const engine::Vec2 direction = length > 0.00001f ? _currentMoveDirection / length : engine::Vec2(0);
    // With the default range, a progress of 0.5 gives 0.31.
    const float speed = glm::mix(_speedRange.x, _speedRange.y, std::clamp(speedProgress, 0.0f, 1.0f));
    // The fraction keeps the offset from growing: 1.1 becomes 0.1, -0.1 becomes 0.9.
    _currentOffset = glm::fract(_currentOffset + direction * speed * engine::TheClock().delta);
    _moveMaterial->Set("_Offset", engine::Vec4(_currentOffset, 0, 0));
}

}  // namespace game
