#pragma once
#include "game/safemode/vellotap/effects/Particle.h"
#include "game/safemode/vellotap/notes/SingleNote.h"

namespace game::vellotap {

// Effects that a single note brings along. Unused in the game.
class SingleNoteParticle final : public engine::Component {
public:
    engine::Ref<Particle> _heal, _misc, _hit;
    void Setup(SingleType /*key*/) {}
    void PlayHitEffect(SingleType key);
    DESCRIBED(SingleNoteParticle, _heal, _misc, _hit)
};

}  // namespace game::vellotap
