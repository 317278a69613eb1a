#pragma once
#include "game/kit/signals/Listener.h"

namespace game {

// Shows and hides an object on the events that data chooses. Where one event does both, it shows first.
class ToggleVisibilityOnEvents : public Listener {
public:
    bool _startHidden = true;
    engine::Ref<engine::Entity> _target;  // none: its own object
    bool _revealOnPointerDown = true, _revealOnPointerUp = false, _revealOnHitPrecision = false;
    bool _revealOnStreakMilestone = false, _revealOnMood127 = false;
    bool _hideOnPointerDown = false, _hideOnPointerUp = true, _hideOnHitPrecision = false, _hideOnGameStart = false;
    bool _hideOnStreakMilestone = false, _hideOnMood127 = false;
    engine::Event<> OnRevealed, OnHidden;

    DESCRIBED(ToggleVisibilityOnEvents, _startHidden, _target, _revealOnPointerDown, _revealOnPointerUp,
              _revealOnHitPrecision, _revealOnStreakMilestone, _revealOnMood127, _hideOnPointerDown, _hideOnPointerUp,
              _hideOnHitPrecision, _hideOnGameStart, _hideOnStreakMilestone, _hideOnMood127, OnRevealed, OnHidden)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDisabled() override {}  // it may have hidden its own object
    void OnDestroyed() override { StopListening(); }
    void React(bool reveals, bool hides);
    bool _isVisible = false;
};

}  // namespace game
