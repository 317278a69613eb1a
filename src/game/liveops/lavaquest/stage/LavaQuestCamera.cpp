/*
 * Moves the view up and down by finger, by spring and by tween. In a frame without focus, the drag
 * or the spring shifts _targetY, and _currentY follows it smoothly. While _isFocusing is set, that
 * work rests and the tween alone moves the camera. Both ways end in Place, which also scales the
 * earth.
 */
#include "game/liveops/lavaquest/stage/LavaQuestCamera.h"

#include "engine/input/Input.h"
#include "engine/motion/PictureTweens.h"
#include "engine/motion/Sequence.h"
#include "engine/time/Clock.h"

namespace game {

void LavaQuestCamera::OnCreated() { SettleAt(Owner().Position().y); }

void LavaQuestCamera::OnPointerDown(const engine::PointerEvent& event) {
    // One finger drags at a time; a second is ignored until the first has let go.
    if (_isFocusing || _draggingFinger) return;
    _draggingFinger = event.finger;
    _velocity = _dragVelocity = 0;
    // The drag starts from the height shown, not from where the spring was heading, so the view
    // does not jump.
    _targetY = _currentY;
}
void LavaQuestCamera::OnPointerUp(const engine::PointerEvent& event) {
    if (_draggingFinger == event.finger) _draggingFinger.reset();
}

void LavaQuestCamera::OnFrame() {
    if (_isFocusing) return;
    const float delta = engine::TheClock().delta;
    if (_draggingFinger) Drag();
    else Spring(delta);
    Place(engine::SmoothDamp(_currentY, _targetY, _velocity, _smoothTime, delta));
}

void LavaQuestCamera::Drag() {
    const engine::Touch* finger = engine::TheInput().Find(*_draggingFinger);
    if (!finger) return _draggingFinger.reset();
    // Past an edge the view follows only in part: with the defaults, a y of 12 over a _maxY of 10
    // becomes 10.7, and 11.2 is the limit.
    const auto beyond = [this](float way) { return std::min(way * _overscrollResistance, _maxOverscroll); };
    const float y = _targetY - finger->moved.y * _dragSensitivity;
    _targetY = y < _minY ? _minY - beyond(_minY - y) : y > _maxY ? _maxY + beyond(y - _maxY) : y;
}

void LavaQuestCamera::Spring(float delta) {
    const bool isThere = std::abs(_targetY - _initialY) < 0.001f;
    _dragVelocity += (_initialY - _targetY) * _returnSpeed * delta;
    // The power makes the damping independent of the frame rate: 0.88 is kept after a sixtieth of
    // a second, about 0.77 after a thirtieth.
    _dragVelocity *= std::pow(_returnDamping, delta * 60);
    _targetY += _dragVelocity * delta;
    // It must be both near and slow to stop; near but fast, it swings on through the resting
    // height.
    if (!isThere || std::abs(_dragVelocity) >= 0.001f) return;
    _targetY = _initialY;
    _dragVelocity = _velocity = 0;
}

void LavaQuestCamera::Place(float y) {
    _currentY = y;
    const engine::Vec3 at = Owner().Position();
    if (at.y != y) Owner().SetPosition({at.x, y, at.z});
    // This also keeps the division below from a range of zero.
    if (!_earth || _maxY <= _initialY) return;
    const float height = std::clamp((y - _initialY) / (_maxY - _initialY), 0.0f, 1.0f);
    _earth->SetLocalScale(engine::Vec3(engine::Mix(_earthMinScale, _earthMaxScale, height)));
}

void LavaQuestCamera::SettleAt(float y) {
    _currentY = _targetY = _initialY = y;
    _velocity = _dragVelocity = 0;
}

engine::Tween LavaQuestCamera::Go(float y, std::optional<float> size, double duration) {
    _draggingFinger.reset();
    engine::Sequence way;
    way.Append(engine::TweenOf<float>(
        *this, [this] { return Owner().Position().y; }, [this](const float& height) { Place(height); }, y, duration));
    if (size) way.Join(engine::ZoomTo(Camera(), *size, duration));
    return way.SetLife(*this);
}

engine::Tween LavaQuestCamera::ShowIntro() {
    return engine::ZoomTo(Camera(), Camera().orthographicSize + _orthographicSizeOffset, _introScrollDuration);
}

engine::Tween LavaQuestCamera::FocusOn(const engine::Entity& target, float zoomSize, double duration) {
    // Only the first focus saves the size; a second one would otherwise save the size already
    // zoomed.
    if (!std::exchange(_isFocusing, true)) _sizeBeforeFocus = Camera().orthographicSize;
    return Go(target.Position().y, zoomSize, duration);
}

engine::Tween LavaQuestCamera::MoveOn(const engine::Entity& target, double duration) {
    const float y = target.Position().y;
    // On arrival the new height becomes the one the spring returns to.
    return Go(y, {}, duration).OnComplete({*this, [this, y] { SettleAt(y); }});
}

engine::Tween LavaQuestCamera::RestoreDefault(double duration) {
    if (!std::exchange(_isFocusing, true)) _sizeBeforeFocus = Camera().orthographicSize;
    const auto end = [this] {
        SettleAt(_initialY);
        _isFocusing = false;
    };
    // Taking the offset off undoes the zoom of ShowIntro: with -0.5, a saved size of 4.5 leads
    // back to 5.
    return Go(_initialY, _sizeBeforeFocus - _orthographicSizeOffset, duration).OnComplete({*this, end});
}

}  // namespace game
