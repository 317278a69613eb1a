#pragma once

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// Particles where the pointer comes down, while it is dragged, and where it leaves.
class MouseControlledParticles : public engine::Component {
public:
    engine::Ref<engine::Particles> initParticle, loopParticle, endParticle;
    DESCRIBED(MouseControlledParticles, initParticle, loopParticle, endParticle)

private:
    void OnFrame() override;
    bool isDragging = false;
};

}  // namespace game
