#include "game/themes/backgrounds/ScoreIngameOffset.h"

#include "game/themes/core/CosmeticController.h"

namespace game {

void ScoreIngameOffset::Construct(CosmeticController* cosmeticController) { _cosmeticController = cosmeticController; }

void ScoreIngameOffset::OnCreated() {
    _originalPosition = Owner().LocalPosition();
    if (_cosmeticController) _cosmeticController->OnThemeApplied += {this, &ScoreIngameOffset::OnThemeApplied};
}

void ScoreIngameOffset::OnThemeApplied() const {
    Owner().SetLocalPosition({_originalPosition + _cosmeticController->GetScoreIngameOffset(), 0});
}

}  // namespace game
