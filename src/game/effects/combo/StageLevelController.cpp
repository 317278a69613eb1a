/*
 * Maps the stage from each signal to a level and switches the visual state when that level
 * changes.
 */
#include "game/effects/combo/StageLevelController.h"

#include "game/effects/Showing.h"
#include "game/session/SessionSignals.h"
#include "game/ui/states/VisualState.h"

namespace game {

void StageLevelController::OnEnabled() {
    if (!_visualState) _visualState = Owner().Get<VisualState>();
    Listen<StageChangedSignal>(_signalBus, {this, &StageLevelController::OnStageChanged});
}

int StageLevelController::LevelOf(int stage) const {
    const int exact = IsIndexOf(stage, _exactLevelMap) ? _exactLevelMap[static_cast<std::size_t>(stage)] : 0;
    // A positive entry in the map wins. Otherwise stage 5 with two stages per level gives 5 / 2 +
    // 1 = 3, and a divisor of 0 gives level 1.
    const int level = exact > 0 ? exact : (_stagesPerLevel == 0 ? 0 : stage / _stagesPerLevel) + 1;
    return std::min(std::max(level, 1), _levelCount);
}

void StageLevelController::OnStageChanged(const StageChangedSignal& signal) {
    const int level = LevelOf(signal.StageIndex);
    // Levels count from 1 but states from 0.
    if (_visualState && std::exchange(_currentLevel, level) != level) _visualState->SetState(level - 1, false);
}

}  // namespace game
