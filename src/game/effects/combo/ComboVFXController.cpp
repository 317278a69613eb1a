/*
 * Turns the judge's streak into a stage number and switches the combo visuals to it. Each
 * judgement shows or hides the visuals, and a good one updates the number in the stage's view. The
 * state, the signal and the view's effect follow only when the stage differs from
 * _currentStageIndex, where -1 means that none is shown.
 */
#include "game/effects/combo/ComboVFXController.h"

#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/effects/combo/ComboVFXView.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/player/inventory/Counter.h"
#include "game/session/SessionSignals.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/ui/states/VisualState.h"

namespace game {

void ComboVFXController::OnEnabled() {
    if (const auto& feature = Singleton::FeatureConfig().ComboVFXConfig; feature.IsEnabled()) {
        _thresholds = feature.Config().ThresholdDatas;
        // StageOf stops at the first threshold above the streak, so it needs them in rising order.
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
        ++passed;
        // A skipped threshold is counted but keeps the earlier stage. With 5, 10 (skipped) and 20,
        // a streak of 12 gives stage 1 and a streak of 20 gives stage 3; below 5 it is 0.
        if (!rule.skip) stage = passed;
    }
    // With no views this gives -1, which OnJudged and ShowStage both check for.
    return std::min(stage, static_cast<int>(_stages.size()) - 1);
}

void ComboVFXController::OnJudged(const OnTileHit_PointerDownArgs& hit) {
    const bool isGood = CheckIsPassStreak(hit.Hit);
    Show(_visualState, isGood);
    Show(_spectrum, isGood);
    const int streak = TheCounter().current_perfect_streak;
    const int stage = isGood ? StageOf(streak) : 0;
    const auto view = isGood && stage >= 0 ? _stages[static_cast<std::size_t>(stage)] : nullptr;
    if (stage != _currentStageIndex) {
        ShowStage(stage);
        if (view) view->TriggerEffect(streak);
    }
    if (view) view->SetNumber(streak);
}

void ComboVFXController::ShowStage(int stage) {
    _currentStageIndex = stage;
    if (stage < 0) return;
    if (_visualState) _visualState->SetState(stage);
    if (_signalBus) _signalBus->Fire(StageChangedSignal{stage});
}

void ComboVFXController::Hide() {
    ShowStage(0);
    // Set after ShowStage, which stores 0, so that the next judgement counts as a change even at
    // stage 0.
    _currentStageIndex = -1;
    Show(_visualState, false);
    Show(_spectrum, false);
}

}  // namespace game
