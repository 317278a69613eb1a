#include "game/safemode/kit/BackKeyButton.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/widgets/Button.h"

namespace game::safemode {
namespace {
engine::PerRun<std::uint64_t> answered;  // the frame in which the key has pressed a button
engine::PerRun<int> opened;              // screens with such a button so far, to number them
}  // namespace

void BackKeyButton::OnEnabled() {
    since_ = engine::TheClock().frame;
    order_ = ++*opened;
}
bool BackKeyButton::Usable() const {
    const auto* button = Owner().Get<engine::Button>();
    return button && button->Usable();
}
void BackKeyButton::OnFrame() {
    if (!engine::TheInput().Down(engine::kBackKey) || !Usable()) return;
    for (const BackKeyButton* other : GetWorld().FindAll<BackKeyButton>()) {
        if (other->order_ > order_ && other->Usable()) return;
    }
    const std::uint64_t frame = engine::TheClock().frame;
    if (since_ == frame || std::exchange(*answered, frame) == frame) return;  // one press answers one screen
    Owner().Get<engine::Button>()->Click();
}

}  // namespace game::safemode
