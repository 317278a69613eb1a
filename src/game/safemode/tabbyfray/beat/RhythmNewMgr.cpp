#include "game/safemode/tabbyfray/beat/RhythmNewMgr.h"

#include <cmath>

#include "engine/input/Input.h"
#include "engine/motion/Sequence.h"
#include "game/safemode/tabbyfray/beat/FeverMgr.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/core/GameConstHelper.h"
#include "game/safemode/tabbyfray/panels/RhythmNewPanel.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {

static constexpr int kKeyK = 4;  // first bit of the drum K in _pressedKey
static const std::map<int, E_RhythmToAttack> kAttacks{{0b0111, E_RhythmToAttack::CloseCombatAtk},
                                                      {0b0111 << kKeyK, E_RhythmToAttack::RemoteAtk},
                                                      {0b0101, E_RhythmToAttack::Defense}};

void RhythmNewMgr::OnCreated() {
    PlacedSingleton::OnCreated();
    if (!IsInstance()) return;
    UIMgr::Instance().ShowPanel<RhythmNewPanel>(E_UILayer::Top, {*this, [this](RhythmNewPanel& panel) {
                                                                     panel_ = panel;
                                                                     UIMgr::Instance().HidePanel<RhythmNewPanel>();
                                                                     SpawnNote();
                                                                 }});
}
void RhythmNewMgr::OnDisabled() {
    if (std::exchange(_isRhythmStart, false)) MusicMgr::Instance().StopBKMusic(false);
    UIMgr::Instance().HidePanel<RhythmNewPanel>();
}

void RhythmNewMgr::StartOrStopRhythm(bool start, bool hidePanel, bool resetPanel) {
    _isRhythmStart = start;
    later_.Kill();
    if (start) {
        later_ = engine::After(musicDelayPlay, {this, &RhythmNewMgr::BeginPlay}).SetLife(*this);
        return;
    }
    MusicMgr::Instance().StopBKMusic(false);
    if (hidePanel) UIMgr::Instance().HidePanel<RhythmNewPanel>();
    if (resetPanel) SpawnNote();
}
void RhythmNewMgr::BeginPlay() {
    MusicMgr::Instance().PlayBKMusic(GameConstHelper::GameLevel2MusicNameDic().at("Level1-3"), true);
    SpawnNote();
    UIMgr::Instance().ShowPanel<RhythmNewPanel>(E_UILayer::Top);
}

// ---------------------------------------------------------------- a bar
void RhythmNewMgr::SpawnNote() {
    startTime = engine::TheClock().time;
    isMoving = true;
    currentTargetIndex = _nextCheckIndex = _targetNextFlag = _pressedKey = _curFeverToAdd = 0;
    if (!panel_) return;
    panel_->MoveNote(0);
    if (auto* note = panel_->Note()) note->ClearText();
}
void RhythmNewMgr::OnFrame() {
    if (!_isRhythmStart || !panel_ || engine::TheClock().scale == 0) return;
    const engine::Input& input = engine::TheInput();
    if (input.Down(engine::Key::J)) CheckPlayerInput(0);
    else if (input.Down(engine::Key::K)) CheckPlayerInput(kKeyK);
    if (!isMoving) return;
    const auto t = static_cast<float>(engine::TheClock().time - startTime);
    panel_->MoveNote(std::clamp(t / TotalTime(), 0.0f, 1.0f));
    StepBeats(t);
    if (t >= TotalTime()) EndNoteJourney();
}
void RhythmNewMgr::StepBeats(float t) {
    if (currentTargetIndex == TAP_NUMS) return;
    if (t >= TimeOf(currentTargetIndex) && currentTargetIndex == _targetNextFlag) {
        ++_targetNextFlag;
        _lastFeverAdd = _curFeverToAdd;
    }
    if (t < TimeOf(currentTargetIndex) + goodThreshold) return;
    ++currentTargetIndex;
    _nextCheckIndex = std::max(_nextCheckIndex, currentTargetIndex);
}

void RhythmNewMgr::CheckPlayerInput(int keyOffset) {
    const int beat = currentTargetIndex;
    if (beat >= TAP_NUMS || beat != _nextCheckIndex) return;
    _nextCheckIndex = beat + 1;  // used up, however early the press was
    const auto t = static_cast<float>(engine::TheClock().time - startTime);
    const float off = std::abs(t - timeOffset - TimeOf(beat));
    const auto grade = off <= perfectThreshold ? E_RhythmTapAccuracy::Perfect
                       : off <= goodThreshold  ? E_RhythmTapAccuracy::Good
                                               : E_RhythmTapAccuracy::Miss;
    if (grade != E_RhythmTapAccuracy::Miss) {
        _pressedKey |= 1 << (beat + keyOffset);
        _curFeverToAdd += static_cast<int>(grade);
        panel_->PlayMeme(beat);
    }
    if (auto* note = panel_->Note()) note->CreateLevel(beat, grade, t);
}

void RhythmNewMgr::EndNoteJourney() {
    isMoving = false;
    panel_->ShowMeme();
    if (const auto command = kAttacks.find(_pressedKey); command != kAttacks.end()) {
        EventCenter::Instance().EventTrigger<E_RhythmToAttack>(E_EventType::E_Rhythm_Trigger, command->second);
    }
    panel_->HideMeme({});
    SpawnNote();
}
void RhythmNewMgr::AddFever() { FeverMgr::Instance().AddFever(std::exchange(_lastFeverAdd, 0)); }

}  // namespace game::tabbyfray
