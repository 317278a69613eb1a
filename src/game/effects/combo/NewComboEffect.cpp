/*
 * Answers each judged tap, missed tile and finished shield hit with a call-out, and lets Perfect
 * and Great hits go on to a streak effect that grows by level. The events set up in OnEnabled all
 * lead to Say, which swaps the precision text and then shows either the streak or the common
 * effect. The streak is read from the shared counter, while the milestones are built once in
 * OnCreated and decide both the level and when the transition plays.
 */
#include "game/effects/combo/NewComboEffect.h"

#include <fmt/format.h>

#include "engine/base/PerRun.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/effects/combo/EffectContent.h"
#include "game/effects/combo/EffectFever.h"
#include "game/effects/combo/streak/PerfectContinuity.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/inventory/Counter.h"

namespace game {
namespace {

TextEffectType TextOf(const OnTileHit_PointerDownArgs& hit) {
    using enum TextEffectType;
    switch (hit.Hit) {
        case HitPrecision::PERFECT: return PERFECT;
        // With the Great effect switched off, a Great hit is announced as Perfect.
        case HitPrecision::GREAT: return GamePlayCore::Instance().GetVFXState(VfxId::GreatHitEffect) ? GREAT : PERFECT;
        case HitPrecision::GOOD: return GOOD;
        case HitPrecision::BAD: return hit.IsTooEarly ? EARLY : LATE;
        case HitPrecision::MISSED: return MISSED;
        default: return None;
    }
}

}  // namespace

engine::Event<>& NewComboEffect::OnStreakMilestoneAchieved() {
    // The static local gives all instances one event, so listeners need no instance.
    static const engine::PerRun<engine::Event<>> event;
    return *event;
}

void NewComboEffect::OnCreated() {
    const AccuracyTextConfig& config = Singleton::FeatureConfig().AccuracyText.Config();
    _streakMilestone = config.GetStreakPerfectValidated();
    _streakLast = config.StreakPerfectLast;
    // Extends the list until it has one milestone fewer than there are effects, as n thresholds
    // part n + 1 levels. With {10, 25}, a step of 20 and five effects it becomes {10, 25, 45, 65}.
    // The empty test guards back().
    while (!_streakMilestone.empty() && _streakLast > 0 && _streakMilestone.size() + 1 < _perfectEffects.size()) {
        _streakMilestone.push_back(_streakMilestone.back() + _streakLast);
    }
    Show(_particleEffectObject, GamePlayCore::Instance().GetVFXState(VfxId::TextScoreVFX));
    if (_perfectTextEffect) _perfectTextEffect->ShowPerfect(0);
}

void NewComboEffect::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(), {this, &NewComboEffect::OnJudged});
    Listen(NoteHitPrecisionLogic::OnTileMissed(), {this, &NewComboEffect::OnMissed});
    Listen(core, core.OnShieldHit_Completed, {*this, [this](TileBase&, engine::Vec3) { OnMissed(); }});
    Listen<VfxToggleSignal>(_signalBus, {*this, [this](const VfxToggleSignal& signal) {
                                             if (signal.VfxId == VfxId::TextScoreVFX)
                                                 Show(_particleEffectObject, signal.IsActive);
                                         }});
}

void NewComboEffect::OnJudged(const OnTileHit_PointerDownArgs& hit) { Say(TextOf(hit)); }

void NewComboEffect::Say(TextEffectType type) {
    // A type without an entry hides nothing, so the former text stays, but the steps below still
    // run.
    if (const auto said = _precisionEffectConfigs.find(type); said != _precisionEffectConfigs.end()) {
        for (const auto& [other, text] : _precisionEffectConfigs) text->OnHideEffect();
        said->second->OnShowEffect(0);
    }
    if (type == TextEffectType::PERFECT || type == TextEffectType::GREAT)
        return ShowStreak(TheCounter().current_perfect_streak);
    if (_commonEffect) _commonEffect->OnShowEffect(0);
    if (_perfectTextEffect) _perfectTextEffect->ShowPerfect(0);
}

int NewComboEffect::LevelOf(int streak) const {
    // The index of the first milestone above the streak is the number already reached, which needs
    // an ascending list. With {10, 25, 45, 65} and five effects, 30 gives level 2 and 100 gives 4.
    // Without effects the result is -1.
    const auto next = std::ranges::find_if(_streakMilestone, [streak](int milestone) { return milestone > streak; });
    return std::min(static_cast<int>(next - _streakMilestone.begin()), static_cast<int>(_perfectEffects.size()) - 1);
}

bool NewComboEffect::IsMilestone(int streak) const {
    if (_streakMilestone.empty() || streak < _streakMilestone.front()) return false;
    // Past the list, milestones go on at a fixed step: after 65 with a step of 20, 85 counts and
    // 75 does not. The test for beyond > 0 matters because with {10, 50} a streak of 30 would
    // otherwise match through -20 % 20.
    const int beyond = streak - _streakMilestone.back();
    return std::ranges::count(_streakMilestone, streak) != 0 ||
           (beyond > 0 && _streakLast > 0 && beyond % _streakLast == 0);
}

void NewComboEffect::ShowStreak(int streak) {
    const int level = LevelOf(streak);
    const auto effect = IsIndexOf(level, _perfectEffects) ? _perfectEffects[static_cast<std::size_t>(level)] : nullptr;
    if (!effect) {
        return LogV2::LogWarning(
            fmt::format("[NewComboEffect] _perfectEffects[{0}] is null. Check Inspector assignment.", level));
    }
    Show(effect, true);
    effect->OnShowEffect(0);
    if (_perfectTextEffect) {
        _perfectTextEffect->Owner().SetLocalAngles({0, 0, EffectChance().Int(0, 15)});
        _perfectTextEffect->ShowPerfect(streak);
    }
    Replay(_perfectTextAnimation);
    // The exchange stores each streak shown, milestone or not, so a second call with 25 stops here
    // and the event is raised once.
    if (std::exchange(lastMilestone_, streak) == streak || !IsMilestone(streak)) return;
    if (_transitionEffect) _transitionEffect->OnShowEffect(0);
    OnStreakMilestoneAchieved()();
}

}  // namespace game
