#include "engine/host/ScreenTurn.h"

#include "engine/scene/World.h"

namespace engine {

void ScreenTurn::OnEnabled() {
    before_ = TheDevice().orientation;
    Turn();
}

void ScreenTurn::Turn() {
    TheDevice().orientation = orientation;
    FitScreenToDevice();
}

void ScreenTurn::TurnBack() {
    if (auto* scene = TheWorld().FindAny<ScreenTurn>()) return scene->Turn();
    TheDevice().orientation = Orientation::Portrait;
}

void ScreenTurn::OnDisabled() { TheDevice().orientation = before_; }

}  // namespace engine
