#include "game/safemode/vellotap/touch/TapInputPresenter.h"

#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "engine/time/Clock.h"
#include "game/safemode/vellotap/audio/AudioManager.h"
#include "game/safemode/vellotap/audio/SFXNameConfig.h"
#include "game/safemode/vellotap/notes/NoteTypeStateResolver.h"
#include "game/safemode/vellotap/play/GamePlayController.h"
#include "game/safemode/vellotap/touch/TapInputView.h"

namespace game::vellotap {
namespace {

// How far from the tap line, in units, a note may be for each judgement.
constexpr float kPerfect = 0.35f, kGreat = 0.68f, kGood = 0.8f;

NoteResult ResultAt(float distance) {
    const float away = std::abs(distance);
    return away < kPerfect ? NoteResult::Perfect : away < kGreat ? NoteResult::Great : NoteResult::Good;
}
NoteLane LaneAt(engine::Vec3 place) { return place.x < 0 ? NoteLane::Left : NoteLane::Right; }
NoteLane Other(NoteLane lane) { return lane == NoteLane::Left ? NoteLane::Right : NoteLane::Left; }
TapState StateOf(NoteLane lane) { return lane == NoteLane::Left ? TapState::Left : TapState::Right; }

}  // namespace

void TapInputPresenter::HandleTouch(const engine::Touch& touch, engine::Vec3 worldPos, int countTouch) {
    const GamePlayController& play = GamePlayController::Instance();
    if (play.IsAutoPlay || play.IsShowPopup()) return;
    const NoteLane lane = LaneAt(worldPos);
    const bool slidOver = Of(Other(lane)).Has(touch.press);
    if (slidOver) HandleTouchEnd(touch.press);
    if (slidOver || touch.phase == engine::TouchPhase::Began) Begin(lane, touch.press);
    if (Of(lane).HoldsOn() && Of(lane).Has(touch.press)) CheckHitByDistance(lane, countTouch);
}

void TapInputPresenter::Begin(NoteLane lane, std::uint32_t press) {
    Side& side = Of(lane);
    if (!side.HoldsOn()) {
        if (!std::exchange(side.presses, {}).empty()) End(lane);
        side.isTapping = false;
    }
    side.presses.push_back(press);
    side.since = engine::TheClock().time;
}

// Whether a touch on the other side belongs together with its finger, which holds a caterpillar or has just come down.
bool TapInputPresenter::IsActing(NoteLane lane) const {
    const Side& side = sides_[static_cast<std::size_t>(lane)];
    const double age = engine::TheClock().time - side.since;
    return side.HoldsOn() || (!side.presses.empty() && age < _simultaneousTouchThreshold);
}

std::vector<CheckHitNote*> TapInputPresenter::TargetsAt(engine::Vec3 zone, std::size_t& colliders) const {
    std::vector<CheckHitNote*> targets;
    const auto found = engine::TheSpace().InCircle({zone.x, zone.y}, _hitRadius);
    colliders = found.size();
    for (const engine::Collider* collider : found) {
        auto* target = collider->Owner().Get<CheckHitNote>();
        if (target && target->noteData) targets.push_back(target);
    }
    return targets;
}

void TapInputPresenter::CheckHitByDistance(NoteLane lane, int countTouch) {
    std::size_t colliders = 0;
    const auto targets = TargetsAt(_view->GetTapZone(lane).Position(), colliders);
    const bool isTapDouble = IsActing(Other(lane));

    const auto first = std::ranges::min_element(targets, {}, [](const CheckHitNote* one) { return one->noteData->id; });
    if (first != targets.end()) {
        if (Judge(**first, lane, countTouch, isTapDouble)) return;
    } else if (colliders == 1 && countTouch <= 1 && !isTapDouble && StateOf(lane) != CurrentTapState) {
        SwingAtNothing(lane);
    }
    Of(lane).isTapping = true;
}

// False when the touch is too early or too late for it.
bool TapInputPresenter::Judge(CheckHitNote& target, NoteLane lane, int countTouch, bool isTapDouble) {
    const NoteRef note = target.noteData;
    const engine::Vec3 zone = _view->GetTapZone(lane).Position(), place = target.Owner().Position();
    const float distance = place.y - zone.y;
    if (std::abs(distance) >= kGood || target.IsMiss) return false;
    const bool isLong = note->type == NoteType::Long;
    Of(lane).isTapping = !isLong;

    const NoteStateConfig state = NoteTypeStateResolver::Resolve(note->type, lane, zone, isTapDouble);
    const bool isAlone = countTouch <= 1 || (countTouch == 2 && isTapDouble);
    const bool isHeldOn = isLong && target.IsHit;  // it was answered when it began
    if (state.TapState != CurrentTapState && (!_isHitLongNote || isLong) && isAlone && !isHeldOn) {
        AudioManager::Instance().PlaySfxHit(note->type);
        _isHitLongNote = isLong;
        CurrentTapState = state.TapState;
        GameEvents::Instance().OnStateChanged(state.Request());
    }
    const engine::Ref<engine::Sprite> sprite = target.spriteHit;
    const bool wasHit = std::exchange(target.IsHit, true);
    target.OnHit();
    if (!wasHit) GameEvents::Instance().OnNoteHit(ResultAt(distance), 0, place, note, sprite);
    return true;
}

void TapInputPresenter::SwingAtNothing(NoteLane lane) {
    using enum CharacterState2;
    CurrentTapState = StateOf(lane);
    AudioManager::Instance().PlaySFXByName(SFXNameConfig::Default::EMPTY_ATK);
    const engine::Vec3 place = NoteTypeStateResolver::Beside(lane, _view->GetTapZone(lane).Position());
    GameEvents::Instance().OnStateChanged(
        {lane == NoteLane::Left ? short_note_3_L : short_note_3_R, false, 0.3f, true, place, true, 1});
}

void TapInputPresenter::HandleTouchEnd(std::uint32_t press) {
    for (const NoteLane lane : {NoteLane::Left, NoteLane::Right}) {
        if (std::erase(Of(lane).presses, press) > 0 && Of(lane).presses.empty()) End(lane);
    }
}

void TapInputPresenter::End(NoteLane lane) {
    if (std::exchange(Of(lane).isTapping, false)) CurrentTapState = TapState::None;
    if (GamePlayController::Instance().IsAutoPlay) return;  // what is held then, the game holds
    _isHitLongNote = false;
    CheckReleaseNote(lane);
}

void TapInputPresenter::CheckReleaseNote(NoteLane lane) {
    std::size_t colliders = 0;
    for (CheckHitNote* target : TargetsAt(_view->GetTapZone(lane).Position(), colliders)) {
        const NoteRef note = target->noteData;
        if (note->lane != lane || !target->IsHit || note->type != NoteType::Long) continue;
        CurrentTapState = TapState::None;
        target->OnHitEnd();
        const CharacterState2 rest = lane == NoteLane::Left ? CharacterState2::idle2 : CharacterState2::idle;
        GameEvents::Instance().OnStateChanged({rest, true, 0.3f, true, {0, 0, 0}, true, 1});
    }
}

}  // namespace game::vellotap
