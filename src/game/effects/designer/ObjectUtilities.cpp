/*
 * Independent components that act on lists of objects when they are enabled, tapped, called or
 * first run. Those with a delay wait in a routine and then do the same work as their immediate
 * steps. Empty entries in the lists are skipped, some with a warning. PlayCopyOf is the shared way
 * to play particles on a copy that removes itself, and leaves the original as it was.
 */
#include "game/effects/designer/ObjectUtilities.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/RectBox.h"
#include "game/effects/Showing.h"

namespace game {

void ActivateObjects::OnFirstFrame() {
    // An activation that finished before the first frame must not be undone here.
    if (!wasShown_) ShowTargets(false);
}

void ActivateObjects::OnEnabled() {
    if (activationMode == ActivationType::OnEnable) Start(Activate());
}

void ActivateObjects::OnTap() {
    if (activationMode == ActivationType::OnClick) Start(Activate());
}

engine::Routine ActivateObjects::Activate() {
    co_await engine::Seconds(activationDelay);
    // The flag is set as the argument is evaluated, so it is already true while the targets are
    // being switched on.
    ShowTargets(wasShown_ = true);
}

void ActivateObjects::ShowTargets(bool on) {
    for (const auto& target : targetObjects) {
        if (target) target->SetActive(on);
        else engine::LogWarning("One of the target objects is not assigned in ActivateObjects!");
    }
}

void ActivateObjectSequence::OnEnabled() {
    ShowOnly(objectsToActivate, -1);
    if (triggerOnStart) TriggerSequence();
}

engine::Routine ActivateObjectSequence::ShowInTurn() {
    // Goes over a copy of the list, because the routine waits between objects and the member may
    // change meanwhile. An empty entry costs no delay, and the first object is shown without one.
    for (const auto& object : Objects(objectsToActivate)) {
        if (!object) continue;
        object->SetActive(true);
        co_await engine::Seconds(DelayBetweenEnablingObjects);
    }
}

engine::Entity& PlayCopyOf(const engine::Particles& particles, engine::Vec3 at, std::optional<float> seconds) {
    engine::Entity& copy = engine::Copy(particles.Owner());
    copy.SetPosition(at);
    auto* own = copy.Get<engine::Particles>();
    ShowAndPlay(own);
    // A given time decides alone when the copy goes; only without one does the end of the
    // particles remove it.
    if (seconds) DestroyAfter(copy, *seconds);
    else own->ended += {copy, [&copy] { DestroyAfter(copy, 0); }};
    return copy;
}

void PlayParticleSystem::OnEnabled() {
    if (PlayOnEnable) PlayParticlesClone();
}

void PlayParticleSystem::PlayParticles() const {
    for (const auto& particles : particlesToPlay) {
        if (particles) particles->Play();
    }
}

void PlayParticleSystem::PlayParticlesClone() const {
    for (int i = 0; i < std::ssize(particlesToPlay); ++i) {
        // Each clone goes through the indexed method, so all get the same place, rotation and time
        // limit.
        if (particlesToPlay[static_cast<std::size_t>(i)]) PlayParticleCloneIndex(i);
        else engine::LogWarning("One of the particle systems is null in the PlayParticleSystem list.");
    }
}

void PlayParticleSystem::PlayParticleCloneIndex(int index) const {
    if (!IsIndexOf(index, particlesToPlay)) return engine::LogWarning("Index out of range in PlayParticleCloneIndex.");
    const auto& particles = particlesToPlay[static_cast<std::size_t>(index)];
    if (!particles)
        return engine::LogWarning("Particle system at the specified index is null in PlayParticleCloneIndex.");
    // The limit can only shorten: with MaxDuration 3, particles of 5 seconds are cut at 3 and
    // those of 2 go after 2. At 0 no time is passed, and the copy stays until its particles have
    // ended.
    const auto seconds = MaxDuration > 0 ? std::optional(std::min(MaxDuration, particles->duration)) : std::nullopt;
    PlayCopyOf(*particles, Owner().Position(), seconds).SetRotation(Owner().Rotation());
}

void CopyAllChildren::OnFirstFrame() {
    if (!objectToCopy) return engine::LogError("No object to copy!");
    for (const engine::Entity* child : objectToCopy->Children()) engine::Copy(*child, &Owner());
}

void CopyRandomObject::OnFirstFrame() {
    if (objectsToClone.empty()) return engine::LogError("No objects to clone!");
    // The list must not be empty here, but the entry picked may be, and then nothing is copied.
    const auto& chosen = EffectChance().Pick(objectsToClone);
    if (!chosen) return;
    engine::Entity& copy = engine::Copy(*chosen, &Owner());
    // A copy without a rect box is put at the owner's origin, unturned and at scale 1, whatever
    // the template had. One with a box keeps its own layout.
    if (!engine::RectBox::Of(copy)) {
        copy.SetLocalPosition(engine::Vec3(0));
        copy.SetLocalAngles(engine::Vec3(0));
        copy.SetLocalScale(engine::Vec3(1));
    }
    // The template may be inactive, and the copy is to be seen all the same.
    copy.SetActive(true);
}

void KillObject::OnEnabled() {
    if (killOnEnable) KillObjects();
}

// Takes the step as a member pointer, so killing and deactivating share one wait.
engine::Routine KillObject::Later(void (KillObject::*step)()) {
    co_await engine::Seconds(Delay);
    (this->*step)();
}

void KillObject::KillObjectImmediate() {
    // The loop runs over a copy, so it holds even if the member list changes while targets are
    // destroyed.
    for (const auto& target : Objects(targetObjects)) {
        if (target) engine::Destroy(*target);
    }
}

void KillObject::DeactivateObjectImmediate() { ShowOnly(targetObjects, -1); }

void ToggleOnOff::OnFirstFrame() {
    if (!onChild || !offChild) return engine::LogWarning("On and Off children are not assigned!");
    onChild->SetActive(false);
    offChild->SetActive(true);
}

void ToggleOnOff::OnTap() {
    if (!onChild || !offChild) return;
    // Reads the on child before the next line flips it. In the other order both would end up in
    // the same state, whereas now they always end up opposite.
    offChild->SetActive(onChild->OwnActive());
    onChild->SetActive(!onChild->OwnActive());
}

void ChangeColor::OnEnabled() {
    // The whole colour is replaced, alpha included. The pointer is used untested, which rests on
    // WithColor keeping just the objects that have a colour.
    for (const auto& target : WithColor(targetObjects)) *ColorOf(target) = newColor;
}

void ChangeColorOnHold::OnFrame() {
    const bool held = PrimaryPointer::IsHeld();
    // Once a fade is over the alphas are no longer written, so other code can set them until the
    // next press. Without a fade duration they are written each frame.
    if (!held && fadeOutDuration > 0 && fadeTimer >= fadeOutDuration) return;
    fadeTimer = held ? 0 : fadeTimer + engine::TheClock().delta;
    // The share of the way back to alphaDefault. At the default values, a quarter of a second
    // after release gives 0.25 and an alpha of 0.625; a duration of zero goes straight to 1 and is
    // never divided by.
    const float back = held ? 0 : fadeOutDuration > 0 ? Clamp01(fadeTimer / fadeOutDuration) : 1;
    for (const auto& target : targetObjects) {
        if (engine::Color* color = ColorOf(target)) color->a = std::lerp(alphaOnHold, alphaDefault, back);
    }
}

}  // namespace game
