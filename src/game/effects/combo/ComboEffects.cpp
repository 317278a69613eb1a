/*
 * Turns each judged tap into call-outs, streak effects and combo stages. NormalComboEffect,
 * NewComboEffect and ComboVFXController listen to the same judgement event on their own, and take
 * the streak from the shared counter rather than from the event. The controller maps the streak to
 * a stage, shows that stage's view and fires a stage signal on the bus. StageLevelController
 * receives the signal and folds the stages into fewer visual states.
 */
#include "game/effects/combo/ComboEffects.h"

#include <fmt/format.h>

#include "engine/base/PerRun.h"
#include "engine/draw/TextRenderer.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/effects/combo/ComboBars.h"
#include "game/effects/combo/EffectContents.h"
#include "game/effects/combo/StreakEffects.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/inventory/Counter.h"
#include "game/session/SessionSignals.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

TextEffectType TextOf(const OnTileHit_PointerDownArgs& hit) {
    using enum TextEffectType;
    switch (hit.Hit) {
        case HitPrecision::PERFECT: return PERFECT;
        // With the effect for great hits switched off, they are announced as perfect.
        case HitPrecision::GREAT: return GamePlayCore::Instance().GetVFXState(VfxId::GreatHitEffect) ? GREAT : PERFECT;
        case HitPrecision::GOOD: return GOOD;
        // Only this judgement is split by timing, into early and late.
        case HitPrecision::BAD: return hit.IsTooEarly ? EARLY : LATE;
        case HitPrecision::MISSED: return MISSED;
        default: return None;
    }
}

}  // namespace

void NormalComboEffect::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(),
           {*this, [this](const OnTileHit_PointerDownArgs& hit) { ShowJudgement(hit.Hit); }});
    Listen(core, core.OnShieldHit_Completed,
           {*this, [this](TileBase&, engine::Vec3) { ShowJudgement(HitPrecision::BAD); }});
}

void NormalComboEffect::ShowJudgement(HitPrecision hit) const {
    const auto shown = std::ranges::find(_precisionEffectConfigs, hit, &PrecisionEffectConfig::Hit);
    // A judgement without a config leaves the present call-out standing.
    if (shown == _precisionEffectConfigs.end()) return;
    // Everything is hidden before anything is shown, since a later hide could remove an effect
    // that two configs share.
    for (const PrecisionEffectConfig& config : _precisionEffectConfigs) {
        for (const auto& effect : config.Effects) effect->OnHideEffect();
    }
    for (const auto& effect : shown->Effects)
        effect->OnShowEffect(shown->ShowCombo ? TheCounter().current_perfect_streak : 0);
}

// --- with milestones

engine::Event<>& NewComboEffect::OnStreakMilestoneAchieved() {
    static const engine::PerRun<engine::Event<>> event;
    return *event;
}

void NewComboEffect::OnCreated() {
    const AccuracyTextConfig& config = Singleton::FeatureConfig().AccuracyText.Config();
    _streakMilestone = config.GetStreakPerfectValidated();
    _streakLast = config.StreakPerfectLast;
    // Level 0 needs no milestone, so n effects need n - 1 of them. With milestones 10 and 25, a
    // step of 20 and 5 effects, this adds 45 and 65. The empty check guards back(), and a step of
    // 0 would add the same milestone again.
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
    if (const auto said = _precisionEffectConfigs.find(type); said != _precisionEffectConfigs.end()) {
        for (const auto& [other, text] : _precisionEffectConfigs) text->OnHideEffect();
        said->second->OnShowEffect(0);
    }
    // Perfect and great hits carry the streak on, even when no text is set for them. All other
    // types fall through to the common effect and clear the number.
    if (type == TextEffectType::PERFECT || type == TextEffectType::GREAT)
        return ShowStreak(TheCounter().current_perfect_streak);
    if (_commonEffect) _commonEffect->OnShowEffect(0);
    if (_perfectTextEffect) _perfectTextEffect->ShowPerfect(0);
}

// Counts the milestones reached, which needs them in rising order: with 10 and 25, a streak of 9
// is level 0, 10 is level 1 and 25 is level 2. The last effect caps the level. Without effects the
// result is -1, which ShowStreak catches.
int NewComboEffect::LevelOf(int streak) const {
    const auto next = std::ranges::find_if(_streakMilestone, [streak](int milestone) { return milestone > streak; });
    return std::min(static_cast<int>(next - _streakMilestone.begin()), static_cast<int>(_perfectEffects.size()) - 1);
}

bool NewComboEffect::IsMilestone(int streak) const {
    if (_streakMilestone.empty() || streak < _streakMilestone.front()) return false;
    // Past the list, milestones go on at a fixed step: if it ends at 65 with a step of 20, then 85
    // and 105 count too.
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
    // lastMilestone_ takes every streak shown, milestone or not. The exchange must run first, so
    // that a repeated streak cannot announce its milestone twice.
    if (std::exchange(lastMilestone_, streak) == streak || !IsMilestone(streak)) return;
    if (_transitionEffect) _transitionEffect->OnShowEffect(0);
    OnStreakMilestoneAchieved()();
}

// --- stages

void ComboVFXView::SetNumber(int number) {
    // The number starts at -1, so a first 0 is still written. Repeats leave the labels alone.
    if (std::exchange(_currentNumber, number) == number) return;
    for (const auto& label : {_textNumber, _textNumberShadow}) {
        if (label) label->text = _prefix + std::to_string(number);
    }
}

void ComboVFXView::TriggerEffect(int streak) const {
    if (_effect) _effect->TriggerEffect(streak);
}

void ComboVFXController::OnEnabled() {
    if (const auto& feature = Singleton::FeatureConfig().ComboVFXConfig; feature.IsEnabled()) {
        _thresholds = feature.Config().ThresholdDatas;
        // StageOf stops at the first threshold not reached, so the order must rise. The stable
        // sort keeps equal thresholds in their configured order.
        std::ranges::stable_sort(_thresholds, {}, &ThresholdData::threshold);
    }
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(), {this, &ComboVFXController::OnJudged});
    Listen(GamePlayLoseLogic::OnGameLose(), {*this, [this](const OnLoseContext&) { Hide(); }});
    Listen(core, core.OnEndGame, {this, &ComboVFXController::Hide});  // what follows a round needs the room
}

int ComboVFXController::StageOf(int streak) const {
    int stage = 0, passed = 0;
    for (const ThresholdData& rule : _thresholds) {
        if (streak < rule.threshold) break;
        // A skipped threshold still uses up a stage number. With 10, 20 (skipped) and 30, a streak
        // of 25 stays at stage 1 and 30 goes straight to stage 3.
        ++passed;
        if (!rule.skip) stage = passed;
    }
    // Streaks beyond the last view stay on it; without views the result is -1.
    return std::min(stage, static_cast<int>(_stages.size()) - 1);
}

void ComboVFXController::OnJudged(const OnTileHit_PointerDownArgs& hit) {
    const bool isGood = CheckIsPassStreak(hit.Hit);
    Show(_visualState, isGood);
    Show(_spectrum, isGood);
    const int streak = TheCounter().current_perfect_streak;
    // A hit that does not pass the streak falls back to stage 0 and has no view.
    const int stage = isGood ? StageOf(streak) : 0;
    const auto view = isGood && stage >= 0 ? _stages[static_cast<std::size_t>(stage)] : nullptr;
    // The effect plays only when the stage changes, while the number below follows each good hit.
    if (stage != _currentStageIndex) {
        ShowStage(stage);
        if (view) view->TriggerEffect(streak);
    }
    if (view) view->SetNumber(streak);
}

void ComboVFXController::ShowStage(int stage) {
    // Recorded even when negative, so that a controller without stages does not see a change at
    // every hit. A negative stage is not passed on.
    _currentStageIndex = stage;
    if (stage < 0) return;
    if (_visualState) _visualState->SetState(stage);
    if (_signalBus) _signalBus->Fire(StageChangedSignal{stage});
}

void ComboVFXController::Hide() {
    ShowStage(0);
    // Listeners have just been told stage 0. Forgetting it here makes the next judged tap count as
    // a change, even at stage 0.
    _currentStageIndex = -1;
    Show(_visualState, false);
    Show(_spectrum, false);
}

void StageLevelController::OnEnabled() {
    if (!_visualState) _visualState = Owner().Get<VisualState>();
    Listen<StageChangedSignal>(_signalBus, {this, &StageLevelController::OnStageChanged});
}

int StageLevelController::LevelOf(int stage) const {
    // A map entry above 0 wins; a zero or a stage outside the map falls to the division.
    const int exact = IsIndexOf(stage, _exactLevelMap) ? _exactLevelMap[static_cast<std::size_t>(stage)] : 0;
    // With 2 stages a level, stage 5 gives 5 / 2 + 1 = 3. A divisor of 0 puts every unmapped stage
    // on level 1.
    const int level = exact > 0 ? exact : (_stagesPerLevel == 0 ? 0 : stage / _stagesPerLevel) + 1;
    // With 6 levels, stage 12 would give 7 and is held at 6.
    return std::min(std::max(level, 1), _levelCount);
}

void StageLevelController::OnStageChanged(const StageChangedSignal& signal) {
    const int level = LevelOf(signal.StageIndex);
    // Levels count from 1 and visual states from 0. Neighboring stages can share a level, such as
    // 2 and 3 at two a level, and then the state is not set again.
    if (_visualState && std::exchange(_currentLevel, level) != level) _visualState->SetState(level - 1, false);
}

}  // namespace game
