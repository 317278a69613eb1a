// What is said about each judged tap, and how the scene grows with the streak.
#pragma once
#include "game/config/features/EffectFeatures.h"
#include "game/gameplay/judging/HitPrecision.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Animator;
class TextRenderer;
}  // namespace engine

namespace game {

class EffectContent;
class PerfectContinuity;
class StreakTextEffect;
class VisualState;
struct StageChangedSignal;

// The simple call-out: one set of contents for each judgement.
class NormalComboEffect : public Listener {
public:
    struct PrecisionEffectConfig {
        HitPrecision Hit = HitPrecision::NONE;
        std::vector<engine::Ref<EffectContent>> Effects;
        bool ShowCombo = false;
        DESCRIBED(PrecisionEffectConfig, Hit, Effects, ShowCombo)
    };
    std::vector<PrecisionEffectConfig> _precisionEffectConfigs;
    DESCRIBED(NormalComboEffect, _precisionEffectConfigs)

private:
    void OnEnabled() override;
    void ShowJudgement(HitPrecision hit) const;
};

enum class TextEffectType : int { None = -1, PERFECT = 0, GREAT = 1, GOOD = 2, LATE = 3, EARLY = 4, MISSED = 5 };
DESCRIBED_ENUM(TextEffectType, None, PERFECT, GREAT, GOOD, LATE, EARLY, MISSED)

// The call-out that tells early from late and missed, and whose streak effect grows at each milestone.
class NewComboEffect : public Listener, public Injected<NewComboEffect> {
public:
    std::map<TextEffectType, engine::Ref<EffectContent>> _precisionEffectConfigs;
    engine::Ref<EffectContent> _transitionEffect;             // at a milestone
    engine::Ref<EffectContent> _commonEffect;                 // for a tap that ends the streak
    std::vector<engine::Ref<EffectContent>> _perfectEffects;  // by level
    engine::Ref<PerfectContinuity> _perfectTextEffect;
    engine::Ref<engine::Animator> _perfectTextAnimation;
    engine::Ref<engine::Entity> _particleEffectObject;

    static engine::Event<>& OnStreakMilestoneAchieved();
    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    int LevelOf(int streak) const;
    bool IsMilestone(int streak) const;
    DESCRIBED(NewComboEffect, _precisionEffectConfigs, _transitionEffect, _commonEffect, _perfectEffects,
              _perfectTextEffect, _perfectTextAnimation, _particleEffectObject)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnJudged(const OnTileHit_PointerDownArgs& hit);
    void OnMissed() { Say(TextEffectType::MISSED); }
    void Say(TextEffectType type);
    void ShowStreak(int streak);

    SignalBus* _signalBus = nullptr;
    std::vector<int> _streakMilestone;
    int _streakLast = 0;     // between the milestones after the list
    int lastMilestone_ = 0;  // a hold tick repeats the streak of the tap before it
};

// The streak number of one combo stage.
class ComboVFXView : public engine::Component {
public:
    engine::Ref<engine::TextRenderer> _textNumber, _textNumberShadow;
    engine::Ref<StreakTextEffect> _effect;
    std::string _prefix;

    void SetNumber(int number);
    void TriggerEffect(int streak) const;
    DESCRIBED(ComboVFXView, _textNumber, _textNumberShadow, _effect, _prefix)

private:
    int _currentNumber = -1;
};

// Decides the combo stage from the streak, shows its view and tells the scene.
class ComboVFXController : public Listener, public Injected<ComboVFXController> {
public:
    engine::Ref<VisualState> _visualState;
    std::vector<engine::Ref<ComboVFXView>> _stages;
    engine::Ref<engine::Entity> _spectrum;  // seen while hits are good

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    int StageOf(int streak) const;
    DESCRIBED(ComboVFXController, _visualState, _stages, _spectrum)

private:
    void OnEnabled() override;
    void OnJudged(const OnTileHit_PointerDownArgs& hit);
    void Hide();
    void ShowStage(int stage);

    SignalBus* _signalBus = nullptr;
    std::vector<ThresholdData> _thresholds;
    int _currentStageIndex = -1;
};

// Turns combo stages into a few levels of the scene, one visual state each.
class StageLevelController : public Listener, public Injected<StageLevelController> {
public:
    engine::Ref<VisualState> _visualState;  // none: the one beside it
    int _levelCount = 6, _stagesPerLevel = 2;
    std::vector<int> _exactLevelMap;  // by stage; 0 leaves it to the division

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    int LevelOf(int stage) const;  // from 1
    DESCRIBED(StageLevelController, _visualState, _levelCount, _stagesPerLevel, _exactLevelMap)

private:
    void OnEnabled() override;
    void OnStageChanged(const StageChangedSignal& signal);

    SignalBus* _signalBus = nullptr;
    int _currentLevel = -1;
};

}  // namespace game
