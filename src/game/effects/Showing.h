#pragma once
#include "engine/particles/Particles.h"
#include "engine/scene/Entity.h"

namespace game {

// Small steps that most effects share. All of them skip what is missing.

inline void Show(const engine::Ref<engine::Entity>& object, bool on) {
    if (object) object->SetActive(on);
}
template <std::derived_from<engine::Component> T>
void Show(const engine::Ref<T>& component, bool on) {
    if (component) component->Owner().SetActive(on);
}

// Shows exactly the entry at `index`; an index outside the list hides all of them.
template <class List>
void ShowOnly(const List& list, int index) {
    int at = 0;
    for (const auto& one : list) Show(one, at++ == index);
}

template <class List>
bool IsIndexOf(int index, const List& list) {
    return index >= 0 && static_cast<std::size_t>(index) < list.size();
}

inline void ShowAndPlay(const engine::Ref<engine::Particles>& particles) {
    if (!particles) return;
    particles->Owner().SetActive(true);
    particles->Play();
}

inline void StopAndClear(const engine::Ref<engine::Particles>& particles) {
    if (!particles) return;
    particles->Stop();
    particles->Clear();
}

inline bool IsAlive(const engine::Ref<engine::Particles>& particles) { return particles && particles->Alive(); }

// Effects draw from a source of their own, so that switching one on never changes the lanes of a seeded play.
inline engine::Random& EffectChance() { return engine::TheParticles().chance; }

inline float Clamp01(float value) { return std::clamp(value, 0.0f, 1.0f); }

// Into 0..length, also from below.
inline float Wrapped(float value, float length) {
    return std::clamp(value - length * std::floor(value / length), 0.0f, length);
}

inline float Distance(engine::Color a, engine::Color b) {
    return glm::length(engine::Vec4(a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a));
}

}  // namespace game
