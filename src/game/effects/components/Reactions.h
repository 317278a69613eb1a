// Components that let data react to the play.
#pragma once
#include "engine/motion/Curve.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Particles;
}  // namespace engine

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

// Makes particles rush while a tile is pressed, and calm down after it is released.
class ParticleSystemModifierOnHit : public Listener {
public:
    engine::Ref<engine::Particles> particleSystemToModify;
    float decayRate = 5, idleSimulationSpeed = 1, hitSimulationSpeed = 5, emissionRateMultiplier = 5;
    engine::Gradient HitColorGradient;  // over the calming down; its end while pressed

    DESCRIBED(ParticleSystemModifierOnHit, particleSystemToModify, decayRate, idleSimulationSpeed, hitSimulationSpeed,
              emissionRateMultiplier, HitColorGradient)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void Excite(float calm, float colorAt) const;
    engine::Routine CalmDown();

    float originalEmissionRate = 0;
    engine::Started calming_;
};

}  // namespace game
