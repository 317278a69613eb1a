#pragma once
#include "game/kit/signals/Listener.h"

namespace game {

// Shows an object once, at the first of the events that data chooses.
class RevealOnFirstEvent : public Listener {
public:
    engine::Ref<engine::Entity> _target;  // none: its own object
    bool _onTileHitPointerDown = true, _onTileHitPointerUp = false, _onHitPrecisionDetermined = false;
    bool _onStreakMilestone = false;
    engine::Event<> OnRevealed;

    void Hide();  // the next event shows it again
    DESCRIBED(RevealOnFirstEvent, _target, _onTileHitPointerDown, _onTileHitPointerUp, _onHitPrecisionDetermined,
              _onStreakMilestone, OnRevealed, Hide)

private:
    void OnCreated() override;
    void OnFirstFrame() override { Hide(); }
    void OnDisabled() override {}
    void OnDestroyed() override { StopListening(); }
    bool _revealed = false;
};

}  // namespace game
