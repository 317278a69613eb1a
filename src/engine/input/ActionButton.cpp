#include "engine/input/ActionButton.h"

#include "engine/input/Actions.h"

namespace engine {

void ActionButton::OnPointerDown(const PointerEvent&) {
    ++fingers_;
    ActionNamed(action).Press(this, value);
}
void ActionButton::OnPointerUp(const PointerEvent&) {
    if (--fingers_ == 0) ActionNamed(action).Release(this);
}
void ActionButton::OnDisabled() {
    fingers_ = 0;
    ActionNamed(action).Release(this);
}

}  // namespace engine
