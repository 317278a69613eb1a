/*
 * Adds to NoteBase a note with two parts to hit, each with its own sprite and effects, joined by a
 * line object. The note counts as hit when both halves are.
 */
#pragma once
#include "game/safemode/vellotap/effects/Particle.h"
#include "game/safemode/vellotap/notes/NoteBase.h"

namespace game::vellotap {

// Two moths on one thread; each half is hit by its own finger.
class DoubleNote final : public NoteBase {
public:
    engine::Ref<CheckHitNote> _checkHitNoteLeft, _checkHitNoteRight;
    engine::Ref<engine::Entity> _objLine;
    engine::Ref<engine::Sprite> _sprNoteRight, _sprNoteLeft;
    engine::Ref<Particle> _particleLeft, _particleRight, _particleStarLeft, _particleStarRight;

    // Stands for the pair where NoteBase asks for one, as for the sprite in an automatic hit.
    CheckHitNote& GetCheckHitNote() const override { return *_checkHitNoteLeft; }
    void Setup(const NoteRef& data) override;
    void OnHit() override;
    DESCRIBED(DoubleNote, _checkHitNoteLeft, _checkHitNoteRight, _objLine, _sprNoteRight, _sprNoteLeft, _particleLeft,
              _particleRight, _particleStarLeft, _particleStarRight)

private:
    void OnEnabled() override;
    void OnHitLeft();
    void OnHitRight();
    engine::Routine HitHalf(bool isLeft);
    // Turn away a second hit on the same half until Setup clears them.
    bool _isHitLeft = false, _isHitRight = false;
};

}  // namespace game::vellotap
