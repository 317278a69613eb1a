#include "game/safemode/tabbyfray/beat/RhythmMgr.h"

#include <cmath>

#include "engine/motion/Sequence.h"
#include "game/safemode/tabbyfray/beat/PlayerFuncMgr.h"
#include "game/safemode/tabbyfray/core/DebugExt.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/core/GameConstHelper.h"
#include "game/safemode/tabbyfray/hero/PlayerAnimation.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/panels/PausePanel.h"
#include "game/safemode/tabbyfray/panels/RhythmPanel.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {
namespace {

using enum E_EventType;

constexpr int kLeft = 1, kRight = 2, kUp = 3;
constexpr float musicDelayPlay = 0, timeOffset = 0;
constexpr double beforeBit = 0.05, kRound = 4, kLatestStart = 3;
constexpr int kTipWrong = 1002, kTipSilent = 1003, kTipStart = 1107;

// What the presses of a bar mean; `can` is the ability it takes.
struct Command {
    int code;
    E_RhythmToAction action;
    const char* logo;
    bool PlayerFuncMgr::* can;
};
constexpr std::array kCommands{Command{0x1121, E_RhythmToAction::Atk, "Attack!", nullptr},
                               Command{0x2122, E_RhythmToAction::Move, "Move!", nullptr},
                               Command{0x2133, E_RhythmToAction::Defense, "Defense!", &PlayerFuncMgr::CanShield},
                               Command{0x2233, E_RhythmToAction::Rain, "Rain!", &PlayerFuncMgr::CanRain},
                               Command{0x2222, E_RhythmToAction::SpecialAtk, "", &PlayerFuncMgr::CanSpecialAtk}};

double Phase() { return std::fmod(MusicMgr::Instance().GetMusicSeconds() + beforeBit, kRound); }

}  // namespace

void RhythmMgr::OnCreated() {
    for (int i = 0; i < TAP_NUMS; ++i) {
        timeToTargets[static_cast<std::size_t>(i)] = beforeTap + static_cast<float>(i) * inTapInterval;
    }
    _input.RhythmSystem.performed += {this, &RhythmMgr::OnRhythmSystem};
    NeedPanel();
}
void RhythmMgr::NeedPanel() {
    if (_rhythmPanel) return;
    UIMgr::Instance().ShowPanel<RhythmPanel>(E_UILayer::Top, [this](RhythmPanel& panel) {
        _rhythmPanel = panel;
        UIMgr::Instance().HidePanel<RhythmPanel>();
    });
}
void RhythmMgr::OnFirstFrame() {
    EventCenter::Instance().AddEventListener(E_Level_End, {this, &RhythmMgr::OnLevelEnd});
}

// ---------------------------------------------------------------- a bar
void RhythmMgr::OnFrame() {
    if (!_isGameStart || !IsRhythmStart()) return;
    _elapsedTime += engine::TheClock().delta;
    if (!_isMoving) return;
    StepBeats();
    if (_elapsedTime > TotalMoveTime) EndNoteJourney(false);
}

void RhythmMgr::SpawnNote() {
    _isMoving = true;
    _pressedKey = _nextCheckIndex = _targetNextFlag = currentTargetIndex = 0;
    _elapsedTime = 0;
    if (_rhythmPanel) _rhythmPanel->StartMove();
}

void RhythmMgr::StepBeats() {
    if (currentTargetIndex == TAP_NUMS) return;
    const float beat = timeToTargets[static_cast<std::size_t>(currentTargetIndex)];
    if (_elapsedTime >= beat && currentTargetIndex == _targetNextFlag) {
        ++_targetNextFlag;
        if (_rhythmPanel) _rhythmPanel->PlayMemeZoom();
    }
    if (_elapsedTime >= beat + hitThreshold) {
        ++currentTargetIndex;
        _nextCheckIndex = std::max(_nextCheckIndex, currentTargetIndex);
    }
}

void RhythmMgr::CheckPlayerInput(int inputType) {
    const int beat = currentTargetIndex;
    if (beat >= TAP_NUMS || beat != _nextCheckIndex) return;
    _nextCheckIndex = beat + 1;  // used up, however early the press was
    if (std::abs(_elapsedTime - timeOffset - timeToTargets[static_cast<std::size_t>(beat)]) > hitThreshold) return;
    if (_rhythmPanel) {
        _rhythmPanel->HideMemeNod(_currentInputType);
        _rhythmPanel->PlayMemeNod(inputType);
    }
    _currentInputType = inputType;
    RecordHit(inputType, beat);
}
void RhythmMgr::RecordHit(int inputType, int beat) {
    _pressedKey |= inputType << (4 * beat);
    if (PlayerAnimation* hero = PlayerMgr::Instance().HeroAnimation()) {
        if (inputType == kUp) hero->PlayUp();
        else if (inputType == kRight) hero->PlayRight();
        else if (inputType == kLeft) hero->PlayLeft();
    }
    if (!_rhythmPanel) return;
    _rhythmPanel->PlayMeme(beat);
    _rhythmPanel->PlayMemeSpecialEffect(beat);
}
E_RhythmTapAccuracy RhythmMgr::GetCurAccuracy(int index) const {
    const bool isHit = index >= 0 && index < TAP_NUMS &&
                       std::abs(_elapsedTime - timeToTargets[static_cast<std::size_t>(index)]) < hitThreshold;
    return isHit ? E_RhythmTapAccuracy::Perfect : E_RhythmTapAccuracy::Miss;
}

void RhythmMgr::EndNoteJourney(bool isInit) {
    _isMoving = false;
    if (!isInit) EvaluateBar();
    if (_rhythmPanel) {
        _rhythmPanel->PlayMemePop();
        _rhythmPanel->HideMeme(TAP_NUMS);
    }
    WaitForNextBar();
}

void RhythmMgr::EvaluateBar() {
    const auto command = std::ranges::find(kCommands, _pressedKey, &Command::code);
    const bool isKnown = command != kCommands.end(), isSilent = _pressedKey == 0;
    const bool works = isKnown && (!command->can || PlayerFuncMgr::Instance().*command->can);
    _combo = works ? _combo + 1 : 0;
    _maxCombo = std::max(_maxCombo, _combo);
    if (_rhythmPanel) _rhythmPanel->UpdateComboText(_combo);
    E_RhythmToAction action = isSilent ? E_RhythmToAction::None : E_RhythmToAction::Error;
    if (isKnown) action = command->action;
    EventCenter::Instance().EventTrigger<E_RhythmToAction>(E_Rhythm_Trigger, action);
    if (!_isRhythmStart) return;  // the command has ended the level
    // Whoever heard the command may have said something more helpful, which stays.
    if (!works) ShowPanelText(isSilent ? kTipSilent : kTipWrong);
    else if (_rhythmPanel && *command->logo) _rhythmPanel->LogoTypeText(command->logo);
}

// ---------------------------------------------------------------- between bars
void RhythmMgr::WaitForNextBar() {
    wait_.End();
    wait_ = Start(StartAtNextBar());
}
engine::Routine RhythmMgr::StartAtNextBar() {
    if (!_isRhythmStart && !_needPause) co_return;
    double phase = Phase();
    for (double before = kRound;; co_await engine::NextFrame()) {
        if (isPaused_) continue;  // the pause may have come in the very frame of the moment
        // The moment itself: a bar that is half over has to be waited out.
        if (phase = Phase(); before < delaySpawn && phase >= delaySpawn && phase < kLatestStart) break;
        before = phase;
    }
    if (std::exchange(_needPause, false)) {
        MusicMgr::Instance().PauseBKMusic();
        _input.RhythmSystem.Disable();
    }
    if (!_isRhythmStart) co_return;
    if (_rhythmPanel) _rhythmPanel->HideLogoText();
    engine::Log(engine::Format("[RhythmMgr] a bar begins at {0:F3}", phase - beforeBit));
    SpawnNote();
}

// ---------------------------------------------------------------- start, stop, pause
void RhythmMgr::SetRhythmStart(bool on) {
    EventCenter::Instance().EventTrigger<bool>(E_Rhythm_StartorEnd, on);
    _isRhythmStart = on;
}

void RhythmMgr::PlaySceneMusic() const {
    const auto& names = GameConstHelper::GameLevel2MusicNameDic();
    const auto found = names.find(GameConstHelper::CurSceneName());
    MusicMgr::Instance().PlayBKMusic(found != names.end() ? found->second : names.at("Level1-1"), true);
}

void RhythmMgr::StartOrStopRhythm(bool start, bool hidePanel, bool resetPanel, bool clearTimer) {
    if (!start) EndPauses();
    later_.Kill();
    _needPause = false;
    SetRhythmStart(start);
    if (!start) {
        wait_.End();
        MusicMgr::Instance().StopBKMusic(false);
        _input.RhythmSystem.Disable();
        if (hidePanel) UIMgr::Instance().HidePanel<RhythmPanel>();
        if (resetPanel) SpawnNote();
        return;
    }
    _isGameStart = true;
    _combo = 0;
    later_ = engine::After(musicDelayPlay, {this, &RhythmMgr::PlaySceneMusic}).SetLife(*this);
    _input.RhythmSystem.Enable();
    if (_rhythmPanel) {
        UIMgr::Instance().ShowPanel<RhythmPanel>(E_UILayer::Top);
        _rhythmPanel->ShowOrHideNote(false);
        _rhythmPanel->UpdateComboText(0);
    }
    ShowPanelText(kTipStart, true);
    if (clearTimer) {
        StartTimer();
        _maxCombo = 0;
    }
    EndNoteJourney(true);
}

void RhythmMgr::StartRhythm(const std::string& musicName) {
    later_.Kill();
    _needPause = false;
    SetRhythmStart(true);
    _isGameStart = true;
    MusicMgr::Instance().PlayBKMusic(musicName, true);
    _input.RhythmSystem.Enable();
    if (_rhythmPanel) {
        UIMgr::Instance().ShowPanel<RhythmPanel>(E_UILayer::Top);
        _rhythmPanel->ShowOrHideNote(false);
    }
    EndNoteJourney(true);
}

void RhythmMgr::PauseOrResumeRhythm(bool pause, bool hidePanel) {
    later_.Kill();
    SetRhythmStart(!pause);
    if (pause) {
        _isMoving = false;  // a bar under way counts for nothing
        _needPause = true;
        if (hidePanel) UIMgr::Instance().HidePanel<RhythmPanel>();
        WaitForNextBar();
        return;
    }
    _needPause = false;
    if (_rhythmPanel) {
        UIMgr::Instance().ShowPanel<RhythmPanel>(E_UILayer::Top);
        _rhythmPanel->ShowOrHideNote(false);
        _rhythmPanel->PlayMemePop();
    }
    _input.RhythmSystem.Enable();
    later_ = engine::After(delaySpawn, {this, &RhythmMgr::GoOn}).SetLife(*this);
}
void RhythmMgr::GoOn() {
    CancelFunc(true);
    if (MusicMgr::Instance().IsBKMusicPlaying()) return WaitForNextBar();  // it would pause with the next bar
    MusicMgr::Instance().PlayBKMusic();                                    // it was paused where a bar begins
    if (_rhythmPanel) _rhythmPanel->HideLogoText();
    SpawnNote();
}

void RhythmMgr::GameStartOrPause(bool isStart) {
    isPaused_ = !isStart;
    MusicMgr::Instance().HoldBKMusic(isPaused_);
}

// ---------------------------------------------------------------- the panel
void RhythmMgr::ShowPanelBeginScene() {
    if (!_rhythmPanel) return;
    _isGameStart = false;
    _combo = 0;
    UIMgr::Instance().ShowPanel<RhythmPanel>(E_UILayer::Top);
    _rhythmPanel->UpdateComboText(_combo);
    _rhythmPanel->HideTipsText();
    _rhythmPanel->InitPrompt();
    _input.RhythmSystem.Disable();
}
void RhythmMgr::ShowTips(const std::string& text, bool isForceShow, float showTime) {
    if (_rhythmPanel) _rhythmPanel->UpdateTipsText(text, isForceShow, showTime);
}

void RhythmMgr::OnRhythmSystem(const RhythmAction& action) {
    const engine::Vec2 value = action.ReadValue();
    if (!IsRhythmStart() || value.y < 0) return;
    CheckPlayerInput(value.x < 0 ? kLeft : value.x > 0 ? kRight : value.y > 0 ? kUp : 0);
}
void RhythmMgr::CancelFunc(bool isOpen) {
    if (isOpen) InputActionExtensions::RegisterCallback(_input.Cancel, {this, &RhythmMgr::OnCancel});
    else InputActionExtensions::UnregisterCallback(_input.Cancel, {this, &RhythmMgr::OnCancel});
}
void RhythmMgr::EndPauses() {
    CancelFunc(false);
    UIMgr::Instance().HidePanel<PausePanel>();  // it may have come in this very frame
}
void RhythmMgr::OnCancel(const RhythmAction&) { UIMgr::Instance().ShowPanel<PausePanel>(E_UILayer::Top); }

// ---------------------------------------------------------------- the timer
void RhythmMgr::StartTimer() {
    startTime = static_cast<float>(engine::TheClock().time);
    currentTime = 0;
    isRunning = true;
}
float RhythmMgr::StopTimer() {
    if (std::exchange(isRunning, false)) currentTime = static_cast<float>(engine::TheClock().time) - startTime;
    return currentTime;
}

}  // namespace game::tabbyfray
