#pragma once

namespace game {

// Scales a button's effect to the display.
class EffectButton : public engine::Component {
public:
    DESCRIBED(EffectButton)

private:
    void OnEnabled() override;
};

}  // namespace game
