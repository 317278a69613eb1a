// Components that show, hide, copy, destroy and recolour objects without code.
#pragma once
#include "game/effects/designer/Tools.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

enum class ActivationType : int { OnClick, OnEnable };
DESCRIBED_ENUM(ActivationType, OnClick, OnEnable)

// Hides objects, and shows them a while after it is tapped or enabled.
class ActivateObjects : public TappedComponent {
public:
    Objects targetObjects;
    ActivationType activationMode = ActivationType::OnClick;
    float activationDelay = 0;
    DESCRIBED(ActivateObjects, targetObjects, activationMode, activationDelay)

private:
    void OnFirstFrame() override;
    void OnEnabled() override;
    void OnTap() override;
    engine::Routine Activate();
    void ShowTargets(bool on);
    bool wasShown_ = false;
};

// The same, deaf to taps.
class ActivateObject : public ActivateObjects {
public:
    DESCRIBED(ActivateObject)

private:
    void OnTap() override {}
};

class ActivateObjectSequence : public engine::Component {
public:
    Objects objectsToActivate;
    float DelayBetweenEnablingObjects = 0.2f;
    bool triggerOnStart = false;

    void TriggerSequence() { Start(ShowInTurn()); }
    DESCRIBED(ActivateObjectSequence, objectsToActivate, DelayBetweenEnablingObjects, triggerOnStart, TriggerSequence)

private:
    void OnEnabled() override;
    engine::Routine ShowInTurn();
};

// Plays particles in place, or as copies that end by themselves: when it is tapped, enabled or called.
class PlayParticleSystem : public TappedComponent {
public:
    std::vector<engine::Ref<engine::Particles>> particlesToPlay;
    bool PlayOnEnable = false;
    float MaxDuration = 0;  // of a copy; 0: as long as it plays

    void PlayParticles() const;
    void PlayParticlesClone() const;
    void PlayParticleCloneIndex(int index) const;
    DESCRIBED(PlayParticleSystem, particlesToPlay, PlayOnEnable, MaxDuration, PlayParticles, PlayParticlesClone,
              PlayParticleCloneIndex)

private:
    void OnEnabled() override;
    void OnTap() override { PlayParticlesClone(); }
};

// A copy in the world that plays and is destroyed after so many seconds, or else when all of it is over.
engine::Entity& PlayCopyOf(const engine::Particles& particles, engine::Vec3 at, std::optional<float> seconds = {});

class CopyAllChildren : public engine::Component {
public:
    engine::Ref<engine::Entity> objectToCopy;
    DESCRIBED(CopyAllChildren, objectToCopy)

private:
    void OnFirstFrame() override;
};

class CopyRandomObject : public engine::Component {
public:
    Objects objectsToClone;
    DESCRIBED(CopyRandomObject, objectsToClone)

private:
    void OnFirstFrame() override;
};

class KillObject : public engine::Component {
public:
    Objects targetObjects;
    float Delay = 0;
    bool killOnEnable = false;

    void KillObjects() { Start(Later(&KillObject::KillObjectImmediate)); }
    void KillObjectImmediate();
    void DeactivateObjects() { Start(Later(&KillObject::DeactivateObjectImmediate)); }
    void DeactivateObjectImmediate();
    DESCRIBED(KillObject, targetObjects, Delay, killOnEnable, KillObjects, KillObjectImmediate, DeactivateObjects,
              DeactivateObjectImmediate)

private:
    void OnEnabled() override;
    engine::Routine Later(void (KillObject::*step)());
};

class ToggleOnOff : public TappedComponent {
public:
    engine::Ref<engine::Entity> onChild, offChild;
    DESCRIBED(ToggleOnOff, onChild, offChild)

private:
    void OnFirstFrame() override;
    void OnTap() override;
};

class ChangeColor : public engine::Component {
public:
    Objects targetObjects;
    engine::Color newColor;
    DESCRIBED(ChangeColor, targetObjects, newColor)

private:
    void OnEnabled() override;
};

// Dims objects while the pointer is down anywhere.
class ChangeColorOnHold : public engine::Component {
public:
    Objects targetObjects;
    float alphaOnHold = 0.5f, alphaDefault = 1, fadeOutDuration = 1;
    DESCRIBED(ChangeColorOnHold, targetObjects, alphaOnHold, alphaDefault, fadeOutDuration)

private:
    void OnFirstFrame() override { targetObjects = WithColor(targetObjects); }
    void OnFrame() override;
    float fadeTimer = 0;
};

}  // namespace game
