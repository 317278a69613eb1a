#pragma once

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

}  // namespace game
