/*
 * Picks the visual state from the current language when enabled and at each language change.
 */
#include "game/ui/text/UpdateStateForLanguage.h"

#include "game/kit/utilities/Contains.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

void UpdateStateForLanguage::UpdateState() {
    if (!state) return;
    const std::string& language = LocalizationData::CurrentLanguage();
    state->SetState(Contains(state->stateNames, language) ? language : "DEFAULT");
}
void UpdateStateForLanguage::OnEnabled() {
    UpdateState();
    // Removed before it is added, so that enabling it again leaves one subscription and not two.
    LocalizationData::OnLocalize() -= {this, &UpdateStateForLanguage::UpdateState};
    LocalizationData::OnLocalize() += {this, &UpdateStateForLanguage::UpdateState};
}

}  // namespace game
