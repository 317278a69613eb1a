#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class RectBox;
}  // namespace engine

namespace game {

// Makes a box as wide as a label's text, shortly after it is enabled.
class PreferredImageToText : public engine::Component {
public:
    engine::Ref<engine::Label> textFolow;
    engine::Ref<engine::RectBox> rectImg;  // none: its own
    float preferredFont = 12;              // the size of letters to measure with when the label shrinks its text to fit
    DESCRIBED(PreferredImageToText, textFolow, rectImg, preferredFont)

private:
    void OnEnabled() override { Start(Follow()); }
    engine::Routine Follow() const;
};

}  // namespace game
