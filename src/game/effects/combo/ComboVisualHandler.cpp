/*
 * Holds the stages' rules and particles for the combo code and passes call-outs on to
 * _callOutText, doing nothing when that is empty.
 */
#include "game/effects/combo/ComboVisualHandler.h"

#include "game/effects/Showing.h"
#include "game/effects/combo/CallOutText.h"

namespace game {

void ComboVisualHandler::UpdateThresholdData(const std::vector<ThresholdData>& rules) {
    // Pairs by position: with 5 rules and 3 stages the last 2 rules are dropped, and with fewer
    // rules the remaining stages keep their own data.
    for (std::size_t i = 0; i < std::min(rules.size(), _thresholds.size()); ++i)
        _thresholds[i].ThresholdData = rules[i];
}

void ComboVisualHandler::StopAllParticles() const {
    for (const ComboThreshold& stage : _thresholds) StopAndClear(stage.Particle);
}

void ComboVisualHandler::SetComboParticle(engine::Ref<engine::Particles> particle, int bonusPoint) const {
    if (_callOutText) _callOutText->SetComboParticle(particle, bonusPoint);
}

void ComboVisualHandler::SetCombo(engine::Ref<engine::Sprite> sprite, int bonusPoint) const {
    if (_callOutText) _callOutText->SetCombo(sprite, bonusPoint);
}

void ComboVisualHandler::PlayAnimation() const {
    if (_callOutText) _callOutText->PlayAnimation();
}

}  // namespace game
