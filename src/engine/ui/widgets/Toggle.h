#pragma once
#include "engine/base/math/Math.h"
#include "engine/ui/widgets/Control.h"

namespace engine {

class Graphic;
class ToggleGroup;

// On or off: a switch, a tab, a choice among several.
class Toggle final : public Control, public IPointerClick {
public:
    Ref<ToggleGroup> group;
    Ref<Entity> whenOn, whenOff;  // shown only then
    std::vector<Ref<Graphic>> tinted;
    Color onColor, offColor;  // what `tinted` become
    Event<bool> changed;
    Event<> turnedOn;  // for bindings that only care for that

    bool IsOn() const { return on_; }
    void Set(bool on) { Change(on, true); }
    void SetSilently(bool on) { Change(on, false); }
    void Flip() { Change(!on_, true); }

protected:
    void OnCreated() override { Show(); }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPointerClick(const PointerEvent& event) override;
    DESCRIBED(Toggle, group, whenOn, whenOff, tinted, onColor, offColor, changed, turnedOn, (on_, "on"), Set, Flip)

private:
    void Change(bool on, bool tell);
    void Show();
    bool on_ = false;
};

}  // namespace engine
