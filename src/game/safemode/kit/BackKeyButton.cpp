#include "game/safemode/kit/BackKeyButton.h"

#include "engine/input/Input.h"
#include "engine/ui/widgets/Button.h"

namespace game::safemode {

void BackKeyButton::OnFrame() {
    auto* button = Owner().Get<engine::Button>();
    if (button && engine::TheInput().Down(engine::kBackKey)) button->Click();
}

}  // namespace game::safemode
