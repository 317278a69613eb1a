#pragma once
#include "engine/motion/Tween.h"
#include "game/safemode/tabbyfray/beat/RhythmActions.h"
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

class RhythmNewPanel;

// The judge of the yard: bars of three beats, one after the other, and two drums, the keys J and K. Three patterns are
// commands.
class RhythmNewMgr final : public PlacedSingleton<RhythmNewMgr> {
public:
    static constexpr int TAP_NUMS = 3;
    float beforeTap = 0.5f, inTapInterval = 0.5f, afterTime = 0.5f;
    float timeOffset = 0, musicDelayPlay = 0;
    float perfectThreshold = 0.1f, goodThreshold = 0.2f;

    float TotalTime() const { return beforeTap + 2 * inTapInterval + afterTime; }
    void StartOrStopRhythm(bool start, bool hidePanel, bool resetPanel);
    void AddFever();  // what was earned up to the last beat
    DESCRIBED(RhythmNewMgr, beforeTap, inTapInterval, afterTime, timeOffset, musicDelayPlay, perfectThreshold,
              goodThreshold)

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;
    void BeginPlay();
    void SpawnNote();
    void StepBeats(float t);
    void CheckPlayerInput(int keyOffset);
    void EndNoteJourney();
    float TimeOf(int beat) const { return beforeTap + static_cast<float>(beat) * inTapInterval; }

    double startTime = 0;
    bool isMoving = false, _isRhythmStart = false;
    int currentTargetIndex = 0, _nextCheckIndex = 0, _targetNextFlag = 0;  // as in RhythmMgr
    int _pressedKey = 0;                                                   // J from bit 0 on, K from bit 4
    int _curFeverToAdd = 0, _lastFeverAdd = 0;
    engine::Ref<RhythmNewPanel> panel_;
    engine::Tween later_;
};

}  // namespace game::tabbyfray
