// Fingers on the older play's field: which tile they tap, what they hold, and when they are wrong.
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/legacy/play/ZivuzEzuvazediGamePlaySyncOp3.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/legacy/play/tiles/NoteBonus.h"
#include "game/legacy/play/tiles/NoteMultiSyncOp3.h"
#include "game/legacy/play/tiles/NoteStartSyncOp3.h"
#include "game/tiles/NoctaviaGameplayData.h"

namespace game {

using engine::Vec3;
using GameState = ZivuzEzuvazediGamePlaySyncOp3::GameState;

void OlderTileField::OnProcessInputControl() {
    for (const engine::Touch& finger : engine::TheInput().Touches()) {
        if (!canTouch || !gameStarted) return;  // the finger before may have ended the play
        TouchCover touch(finger.finger);
        touch.phase = finger.phase;
        touch.position = {finger.position, 0};
        ProcessControlTouch(touch);
    }
}

void OlderTileField::ProcessControlTouch(const TouchCover& touch) {
    switch (touch.phase) {
        case engine::TouchPhase::Began: return Touch(touch);
        case engine::TouchPhase::Moved:
        case engine::TouchPhase::Stationary: return OnHoldTouch(touch);
        case engine::TouchPhase::Ended:
        case engine::TouchPhase::Canceled: return ResetTouch(touch);
    }
}

void OlderTileField::Touch(const TouchCover& touch) {
    engine::Entity* touched = FindTouched(noteCamera->ScreenToWorld(touch.position));
    auto* start = touched ? touched->Get<NoteStartSyncOp3>() : nullptr;
    const GameState state = gameplay->CurrentState();
    if (start && state != GameState::Playing) return start->Press();
    if (state == GameState::Continue) {
        cacheForContinue = true;
        gameplay->OnStartGame();
    } else if (state != GameState::Playing && state != GameState::AutoPlay) {
        return;
    }
    if (auto* box = touched ? touched->Get<NoteBonus>() : nullptr) return box->Press();
    if (auto* note = touched ? touched->Get<NoteBase>() : nullptr) {
        if (CanTouchNote(*note) && ConfigManager::Instance().GameConfigs().PERPECT_MODE) PressNote(*note, touch);
        NoteInHeatMap(touch);
    } else if (state != GameState::Continue) {
        const Vec3 place = GetRootPositionHit(touch);
        if (NoteBase* missed = FindWronglyPressed(place)) GameOverByPressWrong(place, *missed);
    }
}

// Areas of neighbours overlap: the tile whose turn it is goes first.
engine::Entity* OlderTileField::FindTouched(Vec3 world) const {
    constexpr engine::LayerMask kTiles = 1u << 11;
    const float below = ConfigManager::Instance().GameConfigs().overlapValue;
    const auto found = engine::TheSpace().InBox({world.x, world.y - below / 2}, {0.001f, below}, 0, kTiles);
    for (const engine::Collider* one : found) {
        const auto* note = one->Owner().Get<NoteBase>();
        if (note && CanTouchNote(*note)) return &one->Owner();
    }
    return found.empty() ? nullptr : &found.front()->Owner();
}

NoteBase* OlderTileField::GetLastNoteCanTouch() const {
    const auto first = std::ranges::find_if(listNoteActive_, [](const auto& note) { return note->isClickable; });
    return first == listNoteActive_.end() ? nullptr : first->Get();
}

bool OlderTileField::CanTouchNote(const NoteBase& note) const {
    const NoteBase* first = GetLastNoteCanTouch();
    return first && note.isClickable && (first == &note || note.isSilentNote);
}

void OlderTileField::PressNote(NoteBase& note, const TouchCover& touch) {
    const Vec3 place = GetRootPositionHit(touch);
    const int mode = offPerfect_ ? NoteBase::kPerfect : note.GetModePerfect(GetPerfectLocation(), place);
    note.Press(touch, mode, *noteCamera);
    auto* held = dynamic_cast<NoteMultiSyncOp3*>(&note);
    if (!held) return;
    held->OnShowUIWhenPress(place.y);
    if (!variant_.meetsFinger) SetEffectPerfect(note, mode);
}

void OlderTileField::NoteInHeatMap(const TouchCover& touch) {
    if (variant_.meetsFinger || !ConfigManager::Instance().GameConfigsFrb().IS_HEAT_MAP) return;
    const NoctaviaGameplayData& play = NoctaviaGameplayData::Instance();
    const Vec3 onScreen = GetRootPositionHit(touch) - noteCamera->Owner().LocalPosition();
    heatMap_.LogEventHitMap(play.inGameTrack, onScreen + Vec3(0, NoteBase::kTileHeight, 0), play.timeInGamePlay);
}

// --- holding

void OlderTileField::HoldBy(const TouchCover& touch, NoteMultiSyncOp3& note) {
    dicTouch_[touch.fingerId] = note;
    noteTouchEffect_->OnTouchDown(note.Owner(), touch);
}
void OlderTileField::ReleaseLight(NoteMultiSyncOp3& note) { noteTouchEffect_->OnTouchUp(note.Owner()); }

void OlderTileField::OnHoldTouch(const TouchCover& touch) {
    const auto held = dicTouch_.find(touch.fingerId);
    if (held != dicTouch_.end() && (!held->second || !held->second->IsHeld()))
        dicTouch_.erase(held);  // a full tile needs no finger any more
}

void OlderTileField::ResetTouch(const TouchCover& touch) {
    const auto held = dicTouch_.find(touch.fingerId);
    if (held == dicTouch_.end()) return;
    const engine::Ref<NoteMultiSyncOp3> note = held->second;
    dicTouch_.erase(held);
    if (note && note->IsHeld()) note->OnKeepTouchEnd();
}

// --- beside the tiles

// A waiting tile at that height, when the finger is in another lane.
NoteBase* OlderTileField::FindWronglyPressed(Vec3 place) const {
    constexpr std::size_t kNearest = 6;
    if (place.y <= startObj->Owner().LocalPosition().y + NoteBase::kTileHeight) return nullptr;
    for (std::size_t i = 0; i < std::min(kNearest, listNoteActive_.size()); ++i) {
        NoteBase& note = *listNoteActive_[i];
        if (!note.Spans(place.y)) continue;
        const float left = note.Owner().LocalPosition().x, right = left + static_cast<float>(tileWidth());
        const bool isInItsLane = left <= place.x && place.x <= right;
        return isInItsLane || !note.isClickable ? nullptr : &note;
    }
    return nullptr;
}

}  // namespace game
