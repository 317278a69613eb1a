/*
 * Drains a long note while it is held and ends it in one of two ways. A finger calls OnHit in each
 * frame, while an automatic note is hit once and then drained by Step; both go through
 * SetLongNote. HandleHitEnd finishes a note whose body is used up and returns it to the pool, and
 * OnHitEnd leaves a note let go too early to fall on. Both set _isHitEnd, so whichever comes first
 * shuts out the other until Setup clears it.
 */
#include "game/safemode/vellotap/notes/LongNote.h"

#include "engine/draw/material/Material.h"
#include "engine/time/Clock.h"
#include "game/safemode/vellotap/audio/AudioManager.h"
#include "game/safemode/vellotap/audio/SFXNameConfig.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/lesson/HandTutorial.h"
#include "game/safemode/vellotap/lesson/TutorialController.h"
#include "game/safemode/vellotap/notes/ObjectPoolManager.h"
#include "game/safemode/vellotap/play/GamePlayController.h"
#include "game/safemode/vellotap/play/VibrationUtils.h"
#include "game/safemode/vellotap/touch/TapInputHandler.h"

namespace game::vellotap {

constexpr const char* kHoldSound = SFXNameConfig::Default::HOLD_LONG_NOTE;

void LongNote::OnCreated() {
    NoteBase::OnCreated();
    _material = _sprBody->OwnMaterial();
}
void LongNote::OnEnabled() {
    NoteBase::OnEnabled();
    Listen(*_checkHitNote, _checkHitNote->OnHit, {this, &LongNote::OnHit});
    Listen(*_checkHitNote, _checkHitNote->OnHitEnd, {this, &LongNote::OnHitEnd});
}
void LongNote::OnDisabled() {
    NoteBase::OnDisabled();
    if (_movement) _movement->HitEnd();
    // The sound is stopped by name, so a note that isn't being held must leave it alone: it may
    // belong to another one.
    AudioManager* audio = _isHit && !_isHitEnd ? AudioManager::GetInstance(false) : nullptr;
    if (audio) audio->StopSFXByName(kHoldSound);  // the play was left while it was held
}

void LongNote::Setup(const NoteRef& data) {
    NoteBase::Setup(data);
    _checkHitNote->Reset(data);
    SetLengthBody(_lengthNote, true);
    SetPosYBody(_lengthNote);
    SetPosYHead(0);
    damage = 1;
    _isHitEnd = false;
    _sprBody->sprite = _dictSpriteBodyEnemy[data->lane];
    const auto showOwn = [&](const auto& parts, float y) {
        // A pooled note may still show the parts of its last lane, so those of the other lanes are
        // switched off as well.
        for (const auto& [lane, part] : parts) {
            part->SetActive(lane == data->lane);
            part->SetLocalPosition({0, y, 0});
        }
    };
    showOwn(_dictHeadPart, 0);
    showOwn(_dictEndPart, _lengthNote);
    ShowHold(false);
    SetOpacityMaterialBody(1);
}

// ---------------------------------------------------------------- its body
void LongNote::SetLengthBody(float lengthNote, bool init) {
    if (init) {
        _sprBody->size.y = std::max(lengthNote, 0.0f);
        _material->Set("_Height", _sprBody->size.y);
    }
    // The sprite keeps its full height and the fill shrinks: 1.5 left of 6 gives 0.25. A start
    // length of 0 or less gives 0 without a division.
    _material->Set("_Fill", _lengthNoteStart > 0 ? std::max(lengthNote / _lengthNoteStart, 0.0f) : 0);
}
void LongNote::SetOpacityMaterialBody(float value) { _material->Set("_Color", engine::Vec4(1, 1, 1, value)); }

// At speed 8 and a frame of 0.02 s one call drains 0.16: the head climbs by 0.16 within the note
// while NoteBase::Step lets a straight note fall by as much. A second finger's call in that frame
// lifts the head by 0.16 more, and the note is pulled down to make up for it.
void LongNote::SetLongNote() {
    _lengthNote -= engine::TheClock().delta * _gamePlayController->Speed();
    SetLengthBody(_lengthNote, false);
    SetPosYHead(_lengthNoteStart - _lengthNote);
    // The head stays on the line, however fast the body goes: two fingers drain it twice as fast.
    engine::Vec3 place = Owner().Position();
    place.y += _gamePlayController->TapLine().y - _head->Position().y;
    Owner().SetPosition(place);
    if (_lengthNote <= 0 && noteData->isAuto) HandleHitEnd();
}

// ---------------------------------------------------------------- held
void LongNote::OnHit() {
    if (_isHitEnd || _isMiss) return;
    NoteBase::OnHit();
    // Done once in a hold, though OnHit repeats. The head is still at local 0 here, so placing the
    // note puts its head on the tap zone.
    if (!std::exchange(_isHit, true)) {
        Owner().SetPosition(TapInputHandler::Instance().inputView->GetTapZone(noteData->lane).Position());
        AudioManager::Instance().PlaySFXByName(kHoldSound, true);
        ShowHold(true);
        if (_movement) _movement->OnHit();
    }
    VibrationUtils::Vibrate(VibrationUtils::Config().LongNote());
    SetLongNote();
    HandleHitEnd();
}

void LongNote::ShowHold(bool on) {
    const engine::Ref<engine::Particles> light = _dictPart[noteData->lane];
    if (!light) return;
    light->Owner().SetActive(on);
    if (on) light->Play();
}
void LongNote::EndPrompts() {
    TutorialController* lesson = _gamePlayController->Lesson();
    if (!lesson || ThePlayer().IsDoneTutorial) return;
    lesson->handLeft->TriggerLongNoteEnd();
    lesson->handRight->TriggerLongNoteEnd();
}

void LongNote::HandleHitEnd() {
    constexpr float kEnough = 0.2f;
    // A held note is complete a little early: at speed 8 the last 0.2 is worth 0.025 s.
    if (_isHitEnd || _lengthNote > kEnough) return;
    _isHitEnd = true;
    _gamePlayController->Pools().PlayLongEnd(_head->Position());
    EndPrompts();
    ShowHold(false);
    if (_movement) _movement->HitEnd();
    AudioManager::Instance().StopSFXByName(kHoldSound);
    TapInputHandler::Instance().Presenter().SetTapping(noteData->lane);  // the finger may rest until it lifts
    GameEvents::Instance().OnStateChanged({CharacterState2::idle, true, 0.4f, true, {0, 0, 0}, true, 1});
    // Comes last, as the note goes back to the pool here. With _isHitEnd set, OnDisabled doesn't
    // stop the sound again.
    ReturnNote();
}

void LongNote::OnHitEnd() {
    if (_isHitEnd) return;
    AudioManager::Instance().StopSFXByName(kHoldSound);
    if (_movement) _movement->HitEnd();
    SetOpacityMaterialBody(0.5f);
    ShowHold(false);
    // _isHit keeps Step from reporting a miss as the note falls on, and _isHitEnd makes OnHit
    // ignore a new touch.
    _isHit = _isHitEnd = true;
    EndPrompts();
}

void LongNote::Step() {
    NoteBase::Step();
    if (!noteData || !noteData->isAuto || !_isHit || _isHitEnd || !_gamePlayController->IsPlaying()) return;
    VibrationUtils::Vibrate(VibrationUtils::Config().LongNote());
    SetLongNote();
}

void LongNote::OnMiss() {
    NoteBase::OnMiss();
    SetOpacityMaterialBody(0.5f);
}

}  // namespace game::vellotap
