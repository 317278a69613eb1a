#include "game/safemode/sablestep/fight/WinPanelView.h"

#include "engine/ui/Label.h"
#include "game/safemode/sablestep/Tagged.h"
#include "game/safemode/sablestep/TwoLines.h"
#include "game/safemode/sablestep/fight/CombatController.h"

namespace game::sablestep {

void WinPanelView::OnFirstFrame() {
    const engine::Entity* controller = FindTagged("GameController");
    const auto* combat = controller ? controller->Get<CombatController>() : nullptr;
    if (!combat || !combat->baseMap) return;
    engine::Copy(*combat->baseMap->mapArt, songCD.Get());
    const std::string difficulty =
        combat->baseMap->mapCode == "tutorial" ? "" : " · " + Said(DifficultyName(combat->combatStats.mapDifficulty));
    title->text = Said(combat->baseMap->title) + difficulty;
}

}  // namespace game::sablestep
