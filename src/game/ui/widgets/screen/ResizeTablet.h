#pragma once

namespace game {

// Shrinks its object on a screen of about 3 to 4.
class ResizeTablet : public engine::Component {
public:
    static constexpr float TABLET_RATIO = 0.75f;
    float scaleSize = 0.8f;
    static bool Approximation(float a, float b, float tolerance) { return std::abs(a - b) < tolerance; }
    DESCRIBED(ResizeTablet, scaleSize)

private:
    void OnFirstFrame() override;
};

}  // namespace game
