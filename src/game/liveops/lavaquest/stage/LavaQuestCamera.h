#pragma once
#include "engine/draw/Camera.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"

namespace game {

// The camera over the lake. The player drags the view up and down, by a collider on its object, and it returns to where
// it rests; the course of a quest moves and zooms it.
class LavaQuestCamera : public engine::Component, public engine::IPointerDown, public engine::IPointerUp {
public:
    // --- heights are those of the world, and the drag is counted in the screen's pixels
    float _minY = 0, _maxY = 10, _dragSensitivity = 0.008f;
    float _maxOverscroll = 1.2f, _overscrollResistance = 0.35f;
    float _returnSpeed = 8, _returnDamping = 0.88f;  // what is kept of its speed in a sixtieth of a second
    float _smoothTime = 0.08f;
    engine::Ref<engine::Entity> _earth;  // grows with the height
    float _earthMinScale = 1, _earthMaxScale = 1.5f;
    float _orthographicSizeOffset = -0.5f, _introScrollDuration = 1;

    engine::Camera& Camera() const { return *Owner().Get<engine::Camera>(); }
    engine::Tween ShowIntro();  // zooms in
    // Each ends where the player may drag again, but for FocusOn: that holds the view until RestoreDefault.
    engine::Tween FocusOn(const engine::Entity& target, float zoomSize, double duration);
    engine::Tween MoveOn(const engine::Entity& target, double duration);
    engine::Tween RestoreDefault(double duration);
    DESCRIBED(LavaQuestCamera, _minY, _maxY, _dragSensitivity, _maxOverscroll, _overscrollResistance, _returnSpeed,
              _returnDamping, _smoothTime, _earth, _earthMinScale, _earthMaxScale, _orthographicSizeOffset,
              _introScrollDuration)

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnPointerDown(const engine::PointerEvent& event) override;
    void OnPointerUp(const engine::PointerEvent& event) override;
    void Drag();
    void Spring(float delta);
    void Place(float y);
    void SettleAt(float y);
    engine::Tween Go(float y, std::optional<float> size, double duration);

    float _currentY = 0, _targetY = 0, _initialY = 0;  // shown, wanted, and where it rests
    float _velocity = 0, _dragVelocity = 0;
    float _sizeBeforeFocus = 0;
    std::optional<int> _draggingFinger;
    bool _isFocusing = false;
};

}  // namespace game
