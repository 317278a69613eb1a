/*
 * Writes the player's stored diamonds into a label, one second after being enabled and whenever
 * UpdateDiamond is called.
 */
#include "game/safemode/quillarc/feedback/TextDiamond.h"

#include "engine/ui/Label.h"
#include "game/safemode/quillarc/flow/GlobalService.h"

namespace game::quillarc {

void TextDiamond::OnEnabled() {
    Start([this]() -> engine::Routine {
        // Unscaled time passes even while game time is stopped.
        co_await engine::UnscaledSeconds(1);
        UpdateDiamond();
    });
}
void TextDiamond::UpdateDiamond() const {
    if (text) text->SetNumber(GlobalService::Diamond());
}

}  // namespace game::quillarc
