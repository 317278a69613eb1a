/*
 * Keeps a count at 0 or above, shows its whole part in labels, and lets a press change it at once
 * and then at intervals while held.
 */
#include "game/effects/combo/StreakEffects.h"

#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/logging/LogV2.h"

namespace game {

void StreakManager2::SetValue(float value) {
    streakCount = std::max(0.0f, value);
    for (const auto& label : streakTexts) {
        if (label) label->SetNumber(static_cast<int>(streakCount));
    }
}

void ValueModifier::OnPointerDown(const engine::PointerEvent&) {
    LogV2::Log("OnPointerDown");
    isHolding = true;
    Modify();
}

void ValueModifier::OnPointerUp(const engine::PointerEvent&) {
    LogV2::Log("OnPointerUp");
    isHolding = false;
}

void ValueModifier::OnFrame() {
    // Time adds up only while held. With an interval of 0.1 and frames of 0.04, the third frame
    // fires and Modify drops the extra 0.02.
    if (isHolding && (timer += engine::TheClock().delta) >= triggerIntervalOnHold) Modify();
}

void ValueModifier::Modify() {
    timer = 0;
    if (manager) manager->SetValue(manager->Value() * valueMultiply + valueAdd);
}

}  // namespace game
