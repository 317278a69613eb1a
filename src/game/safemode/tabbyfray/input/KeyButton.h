#pragma once
#include "engine/input/Input.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// Holds a key down for as long as a finger is on its object.
class KeyButton final : public engine::Component, public engine::IPointerDown, public engine::IPointerUp {
public:
    engine::Key key = engine::Key::None;
    DESCRIBED(KeyButton, key)

private:
    void OnPointerDown(const engine::PointerEvent&) override { Hold(true); }
    void OnPointerUp(const engine::PointerEvent&) override { Hold(false); }
    void OnDisabled() override { Hold(false); }
    void Hold(bool on) {
        if (std::exchange(isHeld_, on) != on) engine::TheInput().ReportKey(key, on);
    }
    bool isHeld_ = false;
};

}  // namespace game::tabbyfray
