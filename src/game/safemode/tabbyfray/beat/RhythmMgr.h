#pragma once
#include "engine/motion/Tween.h"
#include "game/safemode/tabbyfray/beat/RhythmActions.h"
#include "game/safemode/tabbyfray/core/Managers.h"
#include "game/safemode/tabbyfray/input/RhythmInput.h"
#include "game/safemode/tabbyfray/tables/TextMgr.h"

namespace game::tabbyfray {

class RhythmPanel;

// The command loop of chapter 1. The music goes in rounds of four seconds: a kitten calls four beats, and on the next
// four the player answers with a drum each. What he drummed is told as E_Rhythm_Trigger when the bar ends.
//
//     0.0      0.45 ... 1.45      1.95  2.45  2.95  3.45      3.95
//     |        the kitten calls   |     four beats     |      the command
//
// A bar always begins at 1.45 of the round, also after a pause and after other music.
class RhythmMgr final : public SingletonAutoMono<RhythmMgr> {
public:
    static constexpr int TAP_NUMS = 4;
    static constexpr float beforeTap = 0.5f, inTapInterval = 0.5f, afterTap = 0.5f, delaySpawn = 1.5f;
    static constexpr float TotalMoveTime = beforeTap + 3 * inTapInterval + afterTap;
    static constexpr float OneLoopTimes = TotalMoveTime + delaySpawn;
    static constexpr float kUsualThreshold = 0.2f;
    float hitThreshold = kUsualThreshold;  // how far off the beat a press may be

    // --- for levels
    void NeedPanel();  // loads it, unless it is there: it goes when the player leaves for another game
    void ShowPanelBeginScene();
    void StartOrStopRhythm(bool start, bool hidePanel, bool resetPanel, bool clearTimer);
    void StartRhythm(const std::string& musicName);
    void PauseOrResumeRhythm(bool pause, bool hidePanel);  // for a cut-scene or a boss
    void GameStartOrPause(bool isStart);                   // by the pause panel
    bool IsRhythmStart() const { return _isRhythmStart && !isPaused_; }
    void CancelFunc(bool isOpen);  // the back key opens the pause panel
    void EndPauses();              // nothing is left to pause

    // Shows a text of the table; one that is not forced gives way to the one that is shown.
    template <class... A>
    void ShowPanelText(int id, bool isForceShow = false, float showTime = -1, const A&... values) {
        ShowTips(TextMgr::Instance().GetText(id, values...), isForceShow, showTime);
    }
    void ShowErrorText() { ShowPanelText(1002); }

    // --- for players
    void CheckPlayerInput(int inputType);  // 1 left, 2 right, 3 up
    // -1 between bars.
    float SecondsInBar() const { return _isGameStart && IsRhythmStart() && _isMoving ? _elapsedTime : -1; }
    E_RhythmTapAccuracy GetCurAccuracy(int index) const;

    // --- for the result
    void StartTimer();
    float StopTimer();  // seconds; the same again once it has stopped
    int GetMaxCombo() const { return _maxCombo; }
    DESCRIBED(RhythmMgr)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnRhythmSystem(const RhythmAction& action);
    void OnCancel(const RhythmAction&);
    void OnLevelEnd() { StartOrStopRhythm(false, true, true, true); }
    void SetRhythmStart(bool on);
    void ShowTips(const std::string& text, bool isForceShow, float showTime);
    void PlaySceneMusic() const;

    void SpawnNote();
    void StepBeats();
    void RecordHit(int inputType, int beat);
    void EndNoteJourney(bool isInit);
    void EvaluateBar();
    void WaitForNextBar();
    engine::Routine StartAtNextBar();
    void GoOn();

    std::array<float, TAP_NUMS> timeToTargets{};
    float _elapsedTime = 0;
    bool _isMoving = true, _isRhythmStart = false, _isGameStart = false;
    int currentTargetIndex = 0;  // the beat whose window is open or next
    int _nextCheckIndex = 0;     // the next beat that has not been used up
    int _targetNextFlag = 0;     // the next beat whose arrival has not been shown
    int _pressedKey = 0;         // four bits a beat, the first one lowest
    int _currentInputType = 0;
    int _combo = 0, _maxCombo = 0;
    bool _needPause = false;  // music and input stop with the next bar
    float startTime = 0, currentTime = 0;
    bool isRunning = false;
    RhythmInput _input;
    engine::Ref<RhythmPanel> _rhythmPanel;
    engine::Started wait_;   // for the next bar; a newer one replaces it
    engine::Tween later_;    // what a start or a resume does after its delay
    bool isPaused_ = false;  // by the pause panel
};

}  // namespace game::tabbyfray
