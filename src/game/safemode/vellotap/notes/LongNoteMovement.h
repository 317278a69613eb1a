/*
 * Adds a particle effect to a note's movement for the length of a hold.
 */
#pragma once
#include "game/safemode/vellotap/effects/Particle.h"
#include "game/safemode/vellotap/notes/NoteBaseMovement.h"

namespace game::vellotap {

// Lets a held caterpillar lose wool.
class LongNoteMovement final : public NoteBaseMovement {
public:
    engine::Ref<Particle> _particle;
    void OnHit() override;
    void HitEnd() override;
    DESCRIBED(LongNoteMovement, _particle)

private:
    // True from the first OnHit until HitEnd.
    bool _isPlayEffect = false;
};

}  // namespace game::vellotap
