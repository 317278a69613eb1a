#pragma once
#include "engine/input/Input.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// Holds a key down for as long as a finger is on its object. Each further finger presses it anew.
class KeyButton final : public engine::Component, public engine::IPointerDown, public engine::IPointerUp {
public:
    engine::Key key = engine::Key::None;
    DESCRIBED(KeyButton, key)

private:
    void OnPointerDown(const engine::PointerEvent&) override {
        if (fingers_++ > 0) engine::TheInput().ReportKey(key, false);
        engine::TheInput().ReportKey(key, true);
    }
    void OnPointerUp(const engine::PointerEvent&) override {
        if (--fingers_ == 0) engine::TheInput().ReportKey(key, false);
    }
    void OnDisabled() override {
        if (std::exchange(fingers_, 0) > 0) engine::TheInput().ReportKey(key, false);
    }
    int fingers_ = 0;
};

}  // namespace game::tabbyfray
