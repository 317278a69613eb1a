#pragma once
#include "engine/input/Key.h"
#include "engine/scene/Component.h"

namespace game::samples {

// Presses when its key goes down.
class KeyButton : public engine::Component {
public:
    engine::Key key = engine::Key::Space;
    engine::Event<> clicked;
    DESCRIBED(KeyButton, key, clicked)

private:
    void OnFrame() override;
};

}  // namespace game::samples
