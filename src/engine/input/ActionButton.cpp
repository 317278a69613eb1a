#include "engine/input/ActionButton.h"

#include "engine/input/Actions.h"

namespace engine {

void ActionButton::OnPointerDown(const PointerEvent&) { ActionNamed(action).Press(this, value); }
void ActionButton::OnPointerUp(const PointerEvent&) { ActionNamed(action).Release(this); }
void ActionButton::OnDisabled() { ActionNamed(action).Release(this); }

}  // namespace engine
