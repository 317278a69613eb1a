#pragma once

namespace game {

// Turns its object in steps, like the spokes of a waiting sign.
class StepSpinningTransform : public engine::Component {
public:
    int _steps = 10;
    float _secondsPerStep = 0.1f;
    bool _clockwise = true;
    DESCRIBED(StepSpinningTransform, _steps, _secondsPerStep, _clockwise)

private:
    void OnEnabled() override { Start(Spin()); }
    engine::Routine Spin() const;
};

}  // namespace game
