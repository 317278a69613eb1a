#pragma once
// Small things that keep moving by themselves, to draw the eye or to show that the game is at work.

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// Plays an effect whenever its object is activated, and deactivates that when the effect's time is over.
class ParticlePlayBox : public engine::Component {
public:
    engine::Ref<engine::Particles> particle;  // none: its own
    DESCRIBED(ParticlePlayBox, particle)

private:
    void OnEnabled() override { Start(Play()); }
    engine::Routine Play();
};

// Scales the trails below it, which take no notice of their objects' scale.
class ParticleScale : public engine::Component {
public:
    void ScaleTrailRenderers(float scaleFactor) const;
    DESCRIBED(ParticleScale, ScaleTrailRenderers)
};

}  // namespace game
