#include "game/themes/backgrounds/MoodChangeTransition.h"

#include "game/kit/logging/LogV2.h"

namespace game {

void MoodChangeTransition::RunTransitionEffect() {
    if (_effects.empty()) return LogV2::LogWarning("No effects to run.");
    for (const auto& effect : _effects) effect->SetActive(false);
    _effects[_effectIndex]->SetActive(true);
    _effectIndex = (_effectIndex + 1) % _effects.size();
}

}  // namespace game
