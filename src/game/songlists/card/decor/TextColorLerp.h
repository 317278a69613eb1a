#pragma once
#include "engine/scene/Component.h"
#include "game/songlists/card/decor/HighScoreText.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

// Blends the label on its object between two colours.
class TextColorLerp : public engine::Component, public ITextColorLerp, public IEasedAnimatable {
public:
    engine::Color colorFrom, colorTo{1, 0, 0, 1};
    float ratio = 0;

    void ApplyEased(float eased) override;
    // The colour of the first call is the one that ResetColor restores.
    void SetColorFrom(engine::Color color) override;
    void SetColorTo(engine::Color color) override;
    void ResetColors() override;
    DESCRIBED(TextColorLerp, colorFrom, colorTo, ratio)

private:
    void OnCreated() override;
    void Paint() const;
    std::optional<std::pair<engine::Color, engine::Color>> original_;
};

}  // namespace game
