#include "engine/host/ScreenTurn.h"

namespace engine {

void ScreenTurn::OnEnabled() {
    before_ = std::exchange(TheDevice().orientation, orientation);
    FitScreenToDevice();
}

void ScreenTurn::OnDisabled() { TheDevice().orientation = before_; }

}  // namespace engine
