/*
 * Keeps an on-off state, which clicks and setters alter through Change. That settles the group
 * first, then shows the state, then tells. A toggle is in its group's list only while enabled.
 */
#include "engine/ui/widgets/Toggle.h"

#include "engine/ui/Graphic.h"
#include "engine/ui/widgets/ToggleGroup.h"

namespace engine {

void Toggle::OnEnabled() {
    Control::OnEnabled();
    if (group) group->toggles_.emplace_back(this);
    Show();
}
void Toggle::OnDisabled() {
    if (group) std::erase(group->toggles_, Ref<Toggle>(this));
    Control::OnDisabled();
}

void Toggle::OnPointerClick(const PointerEvent&) {
    if (Usable()) Change(!on_, true);
}

void Toggle::Change(bool on, bool tell) {
    if (on_ == on) return;
    on_ = on;
    if (group && Active()) {
        // `on_` is already false here, so Lit finds only others.
        if (!on && !group->allowsNone && !group->Lit()) on_ = true;
        if (on_) {
            for (Toggle* other : group->All()) {
                // The other finds this one lit and may therefore go off.
                if (other != this) other->Change(false, tell);
            }
        }
    }
    Show();
    if (!tell) return;
    // A handler of `changed` may destroy this toggle.
    const Ref<Toggle> alive = this;
    changed(on_);
    if (alive && on_) turnedOn();
}
void Toggle::Show() {
    if (whenOn) whenOn->SetActive(on_);
    if (whenOff) whenOff->SetActive(!on_);
    for (const Ref<Graphic>& graphic : tinted) {
        if (graphic) graphic->color = on_ ? onColor : offColor;
    }
}

}  // namespace engine
