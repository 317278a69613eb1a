/*
 * Moves the merrow's body and animator on input events and passes the presses on to the notes. A
 * press must get through Accept; it then changes the velocity, fires an animator trigger and is
 * raised again as a player action. OnFrame reads the vertical speed back to learn when the merrow
 * stands, and a reported hit ends the wait before the next leap.
 */
#include "game/safemode/merrowin/MerrowinPlayerController.h"

#include "engine/motion/animators/Animator.h"
#include "engine/scene/Entity.h"
#include "engine/space/Body.h"
#include "engine/time/Clock.h"
#include "game/safemode/kit/play/SafeModeHitData.h"
#include "game/safemode/merrowin/PlayerInputType.h"

namespace game::merrowin {

using safemode::SafeModeEventID;
using safemode::SafeModeEventManager;

namespace {
constexpr float kStill = 0.01f;  // the merrow stands when its vertical speed is below this

void TellNotes(PlayerInputType action) { SafeModeEventManager::RaiseEvent(SafeModeEventID::OnPlayerAction, {action}); }
}  // namespace

void MerrowinPlayerController::OnCreated() {
    _rigidbody = Owner().GetOrAdd<engine::Body>();
    _rigidbody->gravityScale = _gravityScale;
}
void MerrowinPlayerController::OnEnabled() {
    Listen(SafeModeEventManager::Subscribe(SafeModeEventID::PlayerInput,
                                           {this, &MerrowinPlayerController::OnPlayerInput}));
    Listen(SafeModeEventManager::Subscribe(SafeModeEventID::OnNoteHit, {this, &MerrowinPlayerController::OnNoteHit}));
}

void MerrowinPlayerController::OnPlayerInput(const safemode::EventData& data) {
    const auto* input = safemode::Payload<PlayerInputType>(data);
    if (!input) return;
    switch (*input) {
        case PlayerInputType::PressUp: return PressUp();
        case PlayerInputType::PressDown: return PressDown();
        // A hold sets the flag as well, so a press that Accept refused still shows as pressed once
        // it has lasted long enough.
        case PlayerInputType::HoldUp: _isUpPressed = true; break;
        case PlayerInputType::HoldDown: _isDownPressed = true; break;
        case PlayerInputType::ReleaseUp: _isUpPressed = false; break;
        case PlayerInputType::ReleaseDown: _isDownPressed = false; break;
        default: break;
    }
}

// A press counts unless the play is paused, where it would spoil a note, or the last one was only just now.
bool MerrowinPlayerController::Accept(double& lastPressTime) const {
    const double now = engine::TheClock().time;
    const bool isPaused = engine::TheClock().scale == 0;
    // A refused press leaves the stored time alone, so the wait runs from the last accepted one:
    // with 0.25 and a press at 10.0, one at 10.2 is refused and one at 10.25 counts.
    if (isPaused || now - lastPressTime < static_cast<double>(_minActionInterval)) return false;
    lastPressTime = now;
    return true;
}

void MerrowinPlayerController::PressUp() {
    if (!Accept(_lastPressUpTime)) return;
    _isUpPressed = true;
    Jump();
}

void MerrowinPlayerController::Jump() {
    // From this height on, a press moves nothing and the notes do not hear of it.
    if (Owner().Position().y >= _maxHeight) return;
    constexpr float kFromTheAir = 0.8f;
    // The speed is set, not added, so quick leaps do not build up: 10 from the ground or while
    // rising, 8 while falling.
    _rigidbody->velocity.y = _rigidbody->velocity.y < 0 ? _jumpForce * kFromTheAir : _jumpForce;
    _isJumping = true;
    _isFalling = false;
    Trigger("Kick");
    TellNotes(PlayerInputType::PressUp);
}

void MerrowinPlayerController::PressDown() {
    if (!Accept(_lastPressDownTime)) return;
    _isDownPressed = true;
    // Read before FallFast, which may set this very speed to zero.
    const bool isInTheAir = std::abs(_rigidbody->velocity.y) > kStill;
    if (isInTheAir) FallFast();
    Trigger(isInTheAir ? "UpToDown" : "Punch");
    TellNotes(PlayerInputType::PressDown);
}

void MerrowinPlayerController::FallFast() {
    _isJumping = false;
    _isFalling = true;
    // The heavier pull lasts until OnFrame next reads a speed near zero.
    _rigidbody->gravityScale = _punchFallGravity;
    // Cuts a rise short but keeps a fall: 6 becomes 0, while -3 stays -3.
    _rigidbody->velocity.y = std::min(_rigidbody->velocity.y, 0.0f);
}

void MerrowinPlayerController::OnFrame() {
    const float speed = _rigidbody->velocity.y;
    if (speed < 0) _isFalling = true;
    // Tested after the falling flag, so that a drift of -0.005 sets the flag and has it cleared
    // again in the same frame.
    const bool stands = std::abs(speed) < kStill;
    if (stands) {
        _isJumping = _isFalling = false;
        _rigidbody->gravityScale = _gravityScale;
    }
    if (_animator) _animator->SetBool("Stands", stands);
}

// A hit frees the next leap.
void MerrowinPlayerController::OnNoteHit(const safemode::EventData& data) {
    const auto* hit = safemode::Payload<safemode::SafeModeHitData>(data);
    // The time goes so far back that Accept lets the next upward press through at once. Downward
    // presses keep their interval.
    if (hit && hit->hitResult != safemode::SafeModeHitResult::Miss) _lastPressUpTime = -1e9;
}

void MerrowinPlayerController::Trigger(const char* name) const {
    if (_animator) _animator->SetTrigger(name);
}

}  // namespace game::merrowin
