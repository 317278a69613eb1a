#include "game/safemode/vellotap/widgets/PowerSaving.h"

#include "engine/host/App.h"
#include "engine/input/Input.h"

namespace game::vellotap {

void PowerSaving::SavePowerMode(bool save) {
    if (std::exchange(_savingPower, save) != save) engine::TheApp().frameRate = save ? 30 : 0;
}
void PowerSaving::OnFrame() {
    SavePowerMode(std::ranges::none_of(engine::TheInput().Touches(), [](const engine::Touch& touch) {
        return touch.phase == engine::TouchPhase::Began;
    }));
}

}  // namespace game::vellotap
