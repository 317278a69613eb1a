#pragma once

namespace game {

class VisualState;

// Sets how large a row's button is to the touch, as a test says.
void ShowTouchZone(VisualState* zone);

}  // namespace game
