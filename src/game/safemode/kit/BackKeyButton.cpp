#include "game/safemode/kit/BackKeyButton.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/widgets/Button.h"

namespace game::safemode {
namespace {
engine::PerRun<std::uint64_t> answered;  // the frame in which the key has pressed a button
}

void BackKeyButton::OnEnabled() { since_ = engine::TheClock().frame; }
void BackKeyButton::OnFrame() {
    auto* button = Owner().Get<engine::Button>();
    const std::uint64_t frame = engine::TheClock().frame;
    if (since_ == frame || !button || !button->Usable() || !engine::TheInput().Down(engine::kBackKey)) return;
    if (!IsOnTop()) return;
    if (std::exchange(*answered, frame) != frame) button->Click();  // what it opens does not hear the same press
}

// A popup's button goes before that of the screen below it.
bool BackKeyButton::IsOnTop() const {
    return std::ranges::none_of(engine::TheWorld().FindAll<BackKeyButton>(), [this](const BackKeyButton* other) {
        const auto* button = other->Owner().Get<engine::Button>();
        return other->since_ > since_ && button && button->Usable();
    });
}

}  // namespace game::safemode
