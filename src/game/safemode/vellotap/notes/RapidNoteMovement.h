/*
 * Adds a breathing pulse, a blow and a miss to the basic note movement, all steered by the
 * inherited _isMoving flag and tweens on two entities.
 */
#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"
#include "game/safemode/vellotap/effects/RapidNoteParticle.h"
#include "game/safemode/vellotap/notes/NoteBaseMovement.h"

namespace game::vellotap {

// Lets a cocoon breathe on its way, and knocks it about.
class RapidNoteMovement final : public NoteBaseMovement {
public:
    // The picture takes the pulse, squash and knock, and its parent the hop of a miss, so their
    // positions add up.
    engine::Ref<engine::Entity> _visual, _parent;
    engine::Ref<RapidNoteParticle> _particleEffect;

    void OnHit() override;
    void Destroy() override;
    void StartPulse();
    void StopPulse();
    void KnockBack();
    void MissRapidNote(engine::Delegate<void()> onComplete);
    DESCRIBED(RapidNoteMovement, _visual, _parent, _particleEffect)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    engine::Tween _pulseTween;
    engine::Vec3 _originalLocalPos{0}, _originalLocalScale{1};
};

}  // namespace game::vellotap
