#include "engine/host/ScreenTurn.h"

namespace engine {

void ScreenTurn::OnEnabled() {
    before_ = TheDevice().orientation;
    Turn();
}

void ScreenTurn::Turn() {
    TheDevice().orientation = orientation;
    FitScreenToDevice();
}

void ScreenTurn::OnDisabled() { TheDevice().orientation = before_; }

}  // namespace engine
