#pragma once
#include "game/kit/signals/Listener.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace engine {
class Animator;
class Body;
}  // namespace engine

namespace game::merrowin {

// The merrow: leaps and kicks on one input, strikes on the other, and tells the notes of both.
class MerrowinPlayerController final : public Listener {
public:
    engine::Ref<engine::Animator> _animator;

    bool IsJumping() const { return _isJumping; }
    bool IsFalling() const { return _isFalling; }
    bool IsUpPressed() const { return _isUpPressed; }
    bool IsDownPressed() const { return _isDownPressed; }
    DESCRIBED(MerrowinPlayerController, _animator, _jumpForce, _gravityScale, _maxHeight, _punchFallGravity,
              _minActionInterval)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnPlayerInput(const safemode::EventData& data);
    void OnNoteHit(const safemode::EventData& data);
    bool Accept(double& lastPressTime) const;
    void PressUp();
    void PressDown();
    void Jump();
    void FallFast();
    void Trigger(const char* name) const;

    engine::Ref<engine::Body> _rigidbody;
    float _jumpForce = 10;
    float _gravityScale = 5;
    float _maxHeight = 5;  // no further leap begins above this height
    float _punchFallGravity = 12;
    float _minActionInterval = 0.25f;
    bool _isUpPressed = false, _isDownPressed = false, _isJumping = false, _isFalling = false;
    double _lastPressUpTime = -1e9, _lastPressDownTime = -1e9;
};

}  // namespace game::merrowin
