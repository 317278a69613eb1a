#pragma once
#include "game/safemode/vellotap/effects/Particle.h"

namespace game::vellotap {

// The effects of blows that follow each other, in turn.
class RapidNoteParticle final : public engine::Component {
public:
    std::vector<engine::Ref<Particle>> _hitEffects;
    float offsetRadius = 0.2f;
    void OnHit();
    DESCRIBED(RapidNoteParticle, _hitEffects, offsetRadius)

private:
    std::size_t _currentIndex = 0;
};

}  // namespace game::vellotap
