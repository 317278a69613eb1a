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
    float preferredFont = 12;              // for a label that fits itself into its box
    DESCRIBED(PreferredImageToText, textFolow, rectImg, preferredFont)

private:
    void OnEnabled() override { Start(Follow()); }
    engine::Routine Follow() const;
};

}  // namespace game
