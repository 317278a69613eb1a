#include "game/kit/samples/KeyButton.h"

#include "engine/input/Input.h"

namespace game::samples {

void KeyButton::OnFrame() {
    if (engine::TheInput().Down(key)) clicked();
}

}  // namespace game::samples
