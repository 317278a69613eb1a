#pragma once
#include "engine/motion/Curve.h"
#include "engine/scene/Component.h"

namespace engine {
class TextRenderer;
}

namespace game {

// The score of the play's display. It counts up to a new one rather than jump there.
class RollingScore : public engine::Component {
public:
    engine::Ref<engine::TextRenderer> scoreText;
    float scrollSpeed = 3000;                       // points a second
    float minDuration = 0.05f, maxDuration = 0.3f;  // seconds, whatever the speed
    engine::Curve valueCurve = engine::Curve::EaseInOut(0, 1);

    void SetScore(int targetScore);
    static void AppendThousands(std::string& text, int value);  // 3,040,506, as the player's language parts them

    DESCRIBED(RollingScore, scoreText, scrollSpeed, minDuration, maxDuration, valueCurve)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    engine::Routine Count();
    void ShowScore();
    int actualScore_ = 0, displayScore_ = 0;
    engine::Started counting_;
};

}  // namespace game
