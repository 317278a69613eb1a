#pragma once
#include "game/gameplay/judging/HitPrecision.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Animator;
}  // namespace engine

namespace game {

class EffectContent;
class PerfectContinuity;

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
    int _streakLast = 0;     // hits from one milestone to the next, once the list of milestones is used up
    int lastMilestone_ = 0;  // a hold tick repeats the streak of the tap before it
};

}  // namespace game
