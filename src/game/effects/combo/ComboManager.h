#pragma once
#include "game/effects/combo/ComboVisualHandler.h"
#include "game/effects/combo/IComboProgress.h"
#include "game/gameplay/judging/HitPrecision.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace game {

class CosmeticController;
struct PerfectLineSnapSignal;

// Counts the run of good hits, and pays bonus points with a call-out at each stage of it. In the legacy mode a stage
// fires when the judge's streak reaches its threshold; in the progress mode it counts a run of its own and fills a bar.
class ComboManager : public Listener, public IValueProvider, public IComboProgress, public Injected<ComboManager> {
public:
    engine::Ref<ComboVisualHandler> _visualHandler;
    int _fullBarBonusPoints = 100;                // for each full bar after the last stage
    engine::Vec2 _ySnapLimitViewportRange{0, 1};  // y: above this the call-out goes below the line

    static engine::Event<>& OnProgressBarFull();
    void Construct(CosmeticController* cosmeticController, SignalBus* signalBus);
    float CurrentProgress() const override { return _progressValue; }
    float Value() const override { return _progressValue; }
    void SetValue(float value) override;
    static bool IsValidComboHit(HitPrecision precision) { return CheckIsPassStreak(precision); }
    void ResetProgressBar();
    DESCRIBED(ComboManager, _visualHandler, _fullBarBonusPoints, _ySnapLimitViewportRange)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void Initialize();
    void OnThemeApplied();
    void OnJudged(const OnTileHit_PointerDownArgs& hit);
    void OnPerfectLineSnap(const PerfectLineSnapSignal& signal);

    int StageCount() const { return static_cast<int>(_visualHandler->_thresholds.size()); }
    const ComboThreshold& Stage(int index) const;  // past the last one, the last one
    std::pair<int, int> StageRange(int index) const;
    void PassSkippedStages();
    void CheckLegacyStage();
    void UpdateProgress();
    void FillBar();
    int Pay(int bonusPoints) const;  // returns what was paid, multiplier included
    void CallOut(const ComboThreshold& stage, int bonus) const;
    void PlaySound(const ComboThreshold& stage) const;

    SignalBus* _signalBus = nullptr;
    engine::Ref<CosmeticController> _cosmeticController;
    engine::Ref<ComboVisualHandler> _defaultVisualHandler;
    std::map<engine::Ref<ComboVisualHandler>, engine::Ref<ComboVisualHandler>> _visualHandlersDict;
    CallOutTextConfig _config;
    bool _useProgressBar = false;
    int _currentStreak = 0, _currentStageIndex = 0;
    float _progressValue = 0, _yDistanceToPerfectLine = 0;
};

}  // namespace game
