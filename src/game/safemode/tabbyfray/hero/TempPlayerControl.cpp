/*
 * Starts the rain on a key press, for developers only, and ends it one second later, without the
 * skill check and cloud placement of PlayerController::PlayRainSkill.
 */
#include "game/safemode/tabbyfray/hero/TempPlayerControl.h"

#include "engine/input/Input.h"
#include "engine/motion/Sequence.h"
#include "game/safemode/tabbyfray/attacks/RainSkill.h"
#include "game/safemode/tabbyfray/core/DebugExt.h"

namespace game::tabbyfray {

void TempPlayerControl::OnFrame() {
    if (!rainObj || !engine::TheInput().Down(engine::Key::J) || !DebugExt::IsDeveloper()) return;
    // The flag goes up before activation, as PlayRainSkill does it.
    if (auto* skill = rainObj->Get<RainSkill>()) skill->beActive = true;
    rainObj->SetActive(true);
    engine::After(1, {this, &TempPlayerControl::StopRain}).SetLife(*this);
}
void TempPlayerControl::StopRain() {
    if (rainObj) rainObj->SetActive(false);
}

}  // namespace game::tabbyfray
