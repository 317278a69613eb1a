#pragma once
#include "engine/ui/widgets/Control.h"

namespace engine {

class RectBox;

// A value that a finger sets, the first one that comes down on it. The handle runs along its parent's box, the fill
// reaches up to it; both are optional.
class Slider final : public Control, public IPossibleDrag, public IDrag {
public:
    Slider() { givesWay = false; }
    float least = 0, most = 1;
    bool whole = false;     // steps of 1
    bool vertical = false;  // from below
    Ref<RectBox> handle, fill;
    Event<float> changed;

    float Value() const { return value_; }
    void Set(float value) { Change(value, true); }
    void SetSilently(float value) { Change(value, false); }

protected:
    void OnCreated() override { Change(value_, false); }
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPossibleDrag(PointerEvent& event) override { event.dragAtOnce = true; }
    void OnDrag(const PointerEvent& event) override { Follow(event); }
    DESCRIBED(Slider, least, most, whole, vertical, handle, fill, changed, (value_, "value"), Set)

private:
    void Change(float value, bool tell);
    void Follow(const PointerEvent& event);
    float value_ = 0;
    int finger_ = 0;  // that pressed it
};

}  // namespace engine
