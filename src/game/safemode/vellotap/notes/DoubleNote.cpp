/*
 * Runs the two halves of a double note apart and gives the note back when both are done. A touch
 * sets the half's flag at once and starts HitHalf, which plays the effects and hides the half a
 * frame later. An automatic hit goes the same way for both halves.
 */
#include "game/safemode/vellotap/notes/DoubleNote.h"

#include "game/safemode/vellotap/play/VibrationUtils.h"

namespace game::vellotap {

void DoubleNote::OnEnabled() {
    NoteBase::OnEnabled();
    Listen(*_checkHitNoteLeft, _checkHitNoteLeft->OnHit, {this, &DoubleNote::OnHitLeft});
    Listen(*_checkHitNoteRight, _checkHitNoteRight->OnHit, {this, &DoubleNote::OnHitRight});
}

void DoubleNote::Setup(const NoteRef& data) {
    NoteBase::Setup(data);
    data->lane = NoteLane::Right;
    for (CheckHitNote* half : {_checkHitNoteLeft.Get(), _checkHitNoteRight.Get()}) {
        half->Reset(data);
        half->Owner().SetActive(true);
    }
    _checkHitNoteLeft->spriteHit = _sprNoteLeft;
    _checkHitNoteRight->spriteHit = _sprNoteRight;
    _objLine->SetActive(true);
    _isHitLeft = _isHitRight = false;
    damage = 1;
}

void DoubleNote::OnHitLeft() {
    if (!std::exchange(_isHitLeft, true)) Start(HitHalf(true));
}
void DoubleNote::OnHitRight() {
    if (!std::exchange(_isHitRight, true)) Start(HitHalf(false));
}

engine::Routine DoubleNote::HitHalf(bool isLeft) {
    co_await engine::NextFrame();
    for (const auto& effect :
         {isLeft ? _particleLeft : _particleRight, isLeft ? _particleStarLeft : _particleStarRight}) {
        if (effect) effect->PlayEffect();
    }
    VibrationUtils::Vibrate(VibrationUtils::Config().ShortNote());
    (isLeft ? _checkHitNoteLeft : _checkHitNoteRight)->Owner().SetActive(false);
    // The flags are set a frame before the halves hide. When both are hit in the same frame, the
    // first routine finds the other half still active and stops here, and the second returns the
    // note; the flags alone would let both return it.
    if (!_isHitLeft || !_isHitRight || _checkHitNoteLeft->Owner().OwnActive() ||
        _checkHitNoteRight->Owner().OwnActive())
        co_return;
    _isHit = true;
    _objLine->SetActive(false);
    ReturnNote();
}

void DoubleNote::OnHit() {
    if (!noteData->isAuto) return;
    NoteBase::OnHit();
    OnHitLeft();
    OnHitRight();
    // Set at once, as HitHalf does so a frame later and Step could make the automatic hit again.
    _isHit = true;
}

}  // namespace game::vellotap
