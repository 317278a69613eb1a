/*
 * Runs a cocoon through repeated blows. The first blow sets isHitRapid, and from then on Step
 * keeps the time: a pause that is too long leads to GoOn, which lets the cocoon move again, and
 * the end of the note's duration leads to End, which returns it to the pool. For an auto note the
 * same timer deals the blows instead.
 */
#include "game/safemode/vellotap/notes/RapidNote.h"

#include "engine/time/Clock.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/data/VellotapCounter.h"
#include "game/safemode/vellotap/lesson/HandTutorial.h"
#include "game/safemode/vellotap/lesson/TutorialController.h"
#include "game/safemode/vellotap/play/CameraZoomEffect.h"
#include "game/safemode/vellotap/play/GamePlayController.h"
#include "game/safemode/vellotap/play/UIGamePlay.h"
#include "game/safemode/vellotap/play/VibrationUtils.h"

namespace game::vellotap {

void RapidNote::OnEnabled() {
    NoteBase::OnEnabled();
    Listen(*_checkHitNote, _checkHitNote->OnHit, {this, &RapidNote::OnHit});
}

void RapidNote::Setup(const NoteRef& data) {
    Play(StateAnimation::idle);
    NoteBase::Setup(data);
    _checkHitNote->Reset(data);
    damage = 1;
    // For an auto note this is the gap between blows, about ten a second; for the player it is the
    // longest pause allowed before the cocoon moves on.
    _interval = data->isAuto ? 0.1f : 0.3f;
    _timer = 0;
}

void RapidNote::OnHit() {
    if (_isHit) return;
    NoteBase::OnHit();
    Play(StateAnimation::hit);
    _gamePlayController->CameraZoom().ShakeCamera(1);
    VibrationUtils::Vibrate(VibrationUtils::Config().ShortNote());
    if (!noteData->isAuto) _timer = 0;
    // The zoom and the hit display start only with the first blow of a run. GoOn clears the flag,
    // so a blow after a pause starts them again.
    if (!std::exchange(isHitRapid, true)) {
        _gamePlayController->CameraZoom().ZoomIn();
        _gamePlayController->UI().ActiveObjHit(true);
    }
    _gamePlayController->UI().IncreaseHit();
}

void RapidNote::OnMiss() {
    NoteBase::OnMiss();
    TutorialController* lesson = _gamePlayController->Lesson();
    if (lesson && ThePlayer().IsDoneTutorial) lesson->ShowHands(false);  // the hands that appeared with the cocoon
}

void RapidNote::Step() {
    NoteBase::Step();
    if (!isHitRapid || !_gamePlayController->IsPlaying()) return;
    _timer += engine::TheClock().delta;
    if (_timer >= _interval) {
        if (noteData->isAuto) {
            _timer = 0;
            HandleAutoHit(true);
            _gamePlayController->UI().IncreaseHit();
        } else {
            GoOn();
        }
    }
    // The flag is tested again because GoOn may just have cleared it. A note at 10 s that lasts 2
    // s ends once the clock reaches 11.9.
    if (isHitRapid && VellotapCounter::Instance().timePlayed >= noteData->time + noteData->duration - 0.1f) End();
}

void RapidNote::GoOn() {
    if (TutorialController* lesson = _gamePlayController->Lesson()) lesson->ShowHands(false);
    isHitRapid = false;
    Play(StateAnimation::idle);
    _gamePlayController->UI().ActiveObjHit(false);
    _gamePlayController->CameraZoom().ZoomOut();
}

// Setting _isHit makes OnHit turn away later blows. GoOn leaves it alone, which is why a cocoon
// that was let go can be caught again.
void RapidNote::End() {
    _isHit = true;
    _gamePlayController->UI().ActiveObjHit(false);
    ReturnNote();
    isHitRapid = false;
    _gamePlayController->CameraZoom().ZoomOut();
    TutorialController* lesson = _gamePlayController->Lesson();
    if (!lesson) return;
    if (ThePlayer().IsDoneTutorial) lesson->ShowHands(false);
    else lesson->PulseHands();
}

}  // namespace game::vellotap
