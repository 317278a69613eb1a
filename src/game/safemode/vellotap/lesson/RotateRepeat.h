#pragma once
#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"

namespace game::vellotap {

// Turns its object without end.
class RotateRepeat final : public engine::Component {
public:
    engine::Vec3 rotateSpeed{0, 0, 100};  // degrees a second
    DESCRIBED(RotateRepeat, rotateSpeed)

private:
    void OnFrame() override {
        Owner().SetLocalRotation(Owner().LocalRotation() * engine::FromEuler(rotateSpeed * engine::TheClock().delta));
    }
};

}  // namespace game::vellotap
