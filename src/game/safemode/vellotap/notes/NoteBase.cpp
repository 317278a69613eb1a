/*
 * Carries a note from its setup through the fall to a hit or a miss, and back to the pool. Setup
 * takes over the data and clears the flags of the last use. Step waits until the note is due, then
 * moves it, shows the lesson's prompts, makes automatic hits and reports misses. LongNote and
 * DoubleNote hang their own handling on OnHit, which HandleAutoHit calls after it has reported the
 * hit.
 */
#include "game/safemode/vellotap/notes/NoteBase.h"

#include "engine/base/math/Random.h"
#include "engine/time/Clock.h"
#include "game/safemode/vellotap/audio/AudioManager.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/data/VellotapCounter.h"
#include "game/safemode/vellotap/lesson/HandTutorial.h"
#include "game/safemode/vellotap/lesson/TutorialController.h"
#include "game/safemode/vellotap/notes/NoteTypeStateResolver.h"
#include "game/safemode/vellotap/notes/ObjectPoolManager.h"
#include "game/safemode/vellotap/play/GamePlayController.h"
#include "game/safemode/vellotap/touch/TapInputHandler.h"

namespace game::vellotap {

void NoteBase::OnCreated() { _gamePlayController = GamePlayController::Instance(); }
void NoteBase::OnEnabled() { Listen(GameEvents::Instance().OnLoseGame, {this, &NoteBase::OnLoseGame}); }

void NoteBase::Setup(const NoteRef& data) {
    noteData = data;
    _bezierType = data->bezierType;
    const bool isLong = data->type == NoteType::Long;
    // The body is as long as the way covered in its duration, less the head: 1 s at speed 8 with a
    // head of 0.5 gives 7.5.
    _lengthNote = _lengthNoteStart = isLong ? data->duration * _gamePlayController->Speed() - heightHead : 0;
    const bool hasLane = isLong || data->type == NoteType::Single;
    // A reused note may have a negative _posX from its last lane, so abs comes before the sign.
    _posX = std::abs(_posX) * (data->lane == NoteLane::Left ? -1.0f : 1.0f);
    Owner().SetLocalPosition({hasLane ? _posX : 0, 0, 0});
    _isHit = isHitRapid = _isMiss = _starRun = _isTap = _showTextTap = false;
    if (_movement) _movement->StartMove();
    GetCheckHitNote().IsMiss = false;
    _timeToPerfectZone = _gamePlayController->TimeToPerfectZone();
}

// ---------------------------------------------------------------- each frame
// Seconds since it began to move, at most those of this frame: it begins between two frames.
float NoteBase::GoingFor() const {
    const float delta = engine::TheClock().delta;
    if (_starRun) return delta;
    // A note due at 10 s that needs 2 s to the line begins at 8. At 8.005 this gives 0.005; before
    // 8 it is negative, which makes Step wait.
    return std::min(VellotapCounter::Instance().timePlayed - (noteData->time - _timeToPerfectZone), delta);
}

void NoteBase::Step() {
    if (!noteData || !_gamePlayController->IsPlaying()) return;
    const float seconds = GoingFor();
    if (!_starRun) {
        if (_isHit || isHitRapid || seconds < 0) return;
        _gamePlayController->SpawnNote();
        _starRun = true;
    }
    if (isHitRapid) return;
    if (_bezierType != BezierType::Straight) {
        s += _gamePlayController->Speed() * seconds;  // SingleNote moves along its winding way
        // A winding note leaves here, so the prompts, automatic hits and misses below are for
        // straight ones.
        return;
    }
    engine::Vec3 place = Owner().LocalPosition();
    place.y -= _gamePlayController->Speed() * seconds;
    Owner().SetLocalPosition(place);

    const float distance = std::abs(Owner().Position().y - _gamePlayController->TapLine().y);
    const bool isRapid = noteData->type == NoteType::Rapid;
    if (isRapid || !ThePlayer().IsDoneTutorial) Prompt(distance);
    // The window reaches at least 0.2 to both sides, so a fall of 0.128 a frame (speed 8, 0.016 s)
    // can't jump over it.
    if (noteData->isAuto && !_isHit && distance <= (isRapid ? 0.4f : 0.2f)) HandleAutoHit(false);
    constexpr float kMissedAt = -10.4f, kGoneAt = -12;
    // ReportMiss sets _isMiss, so a miss is reported once while the note falls on.
    if (place.y < kMissedAt && !_isMiss && !noteData->IsHeart() && !_isHit) {
        OnMiss();
        ReportMiss();
    }
    // A long note waits for its tail: with a length of 6 it goes back below -18, when the tail is
    // at -12.
    if (place.y < kGoneAt - _lengthNoteStart) ReturnNote();
}

void NoteBase::ReportMiss() {
    _isMiss = true;
    GameEvents::Instance().OnNoteHit(NoteResult::Miss, damage, Owner().Position(), noteData, nullptr);
}

void NoteBase::Prompt(float distance) {
    TutorialController* lesson = _gamePlayController->Lesson();
    if (!lesson) return;
    HandTutorial &left = *lesson->handLeft, &right = *lesson->handRight;
    HandTutorial& own = noteData->lane == NoteLane::Left ? left : right;
    const NoteType type = noteData->type;
    const bool isBoth = type == NoteType::Double || type == NoteType::Rapid;
    // The distance is tested first. The other way round the flag would be set while the note is
    // still far off, and the text would never show; the same goes for _isTap below.
    if (distance <= 3 && !std::exchange(_showTextTap, true)) {
        if (isBoth) left.SetText("Tap"), right.SetText("Tap");
        else own.SetText(type == NoteType::Long ? "Hold" : "Tap");
    }
    if (distance > 1 || std::exchange(_isTap, true)) return;
    const auto attack = [](HandTutorial& hand) { hand.TriggerAttack(1.1f, 0.2f, 0.4f, 0.3f); };
    switch (type) {
        case NoteType::Long: own.TriggerLongNote(); break;
        case NoteType::Single: attack(own); break;
        case NoteType::Double: attack(left), attack(right); break;
        case NoteType::Rapid:
            left.TriggerRapidNote(0.2f, false, 1.3f, 0.1f);
            right.TriggerRapidNote(0.2f, true, 1.3f, 0.1f);
            break;
    }
}

// ---------------------------------------------------------------- hits
void NoteBase::HandleAutoHit(bool rdLane) {
    const TapInputView& zones = *TapInputHandler::Instance().inputView;
    GameEvents& events = GameEvents::Instance();
    const auto report = [&](engine::Vec3 place) {
        events.OnNoteHit(NoteResult::Perfect, 0, place, noteData, GetCheckHitNote().spriteHit);
    };
    const auto zoneOf = [&](NoteLane lane) { return zones.GetTapZone(lane).Position(); };
    CharacterRequest request;
    if (noteData->type == NoteType::Double) {
        request =
            NoteTypeStateResolver::Resolve(NoteType::Double, noteData->lane, zoneOf(NoteLane::Left), true).Request();
        noteData->lane = NoteLane::Right;
        report(zoneOf(NoteLane::Left));
        report(zoneOf(NoteLane::Right));
    } else {
        // Written into noteData itself, so the zone, the request and OnHit agree on the lane.
        if (rdLane) noteData->lane = engine::TheRandom().Chance(0.5f) ? NoteLane::Left : NoteLane::Right;
        const engine::Vec3 zone = zoneOf(noteData->lane);
        request = NoteTypeStateResolver::Resolve(noteData->type, noteData->lane, zone, false).Request();
        report(zone);
    }
    // The reports come before this because OnHit may already give the note back, as LongNote does
    // when its body is short enough.
    OnHit();
    request.timeScale = 1;
    events.OnStateChanged(request);
    AudioManager::Instance().PlaySfxHit(noteData->type);
}

void NoteBase::OnHit() {
    if (_movement) _movement->OnHit();
}
void NoteBase::OnMiss() { GetCheckHitNote().IsMiss = true; }

void NoteBase::ReturnNote() {
    _starRun = false;
    if (_movement) _movement->Destroy();
    _gamePlayController->Pools().ReturnNote(noteData->type, *this);
}

// At a loss the notes already missed go back at once; the others are left where they are.
void NoteBase::OnLoseGame() {
    if (_isMiss) ReturnNote();
}

}  // namespace game::vellotap
