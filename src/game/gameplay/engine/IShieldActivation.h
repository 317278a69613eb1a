#pragma once

namespace game {

// The shield that takes a miss for the player.
class IShieldActivation {
public:
    virtual ~IShieldActivation() = default;
    virtual void Setup() = 0;
    virtual bool IsActive() const = 0;
    virtual bool NewGameplay() const = 0;   // what it takes counts as no hit
    virtual bool ActivateShield() = 0;      // uses it; whether it has taken the miss
    virtual void SetupShieldOneTime() = 0;  // for the moment after a revive
    virtual void CountDownShield(float deltaTime) = 0;
    virtual void QuitGameplay() = 0;
};

}  // namespace game
