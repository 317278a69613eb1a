#pragma once
// Small components that write to a label, or follow one.
#include "engine/scene/Component.h"

namespace engine {
class Label;
class TextRenderer;
}  // namespace engine

namespace game {

// A debugging aid: logs how many characters its label holds.
class UITextHelper : public engine::Component {
public:
    engine::Ref<engine::Label> uiText;  // none: its own
    DESCRIBED(UITextHelper, uiText)

private:
    void OnEnabled() override;
};

// Makes a text of the world smaller when it has more characters than it was laid out for.
class BestFitTextMesh : public engine::Component {
public:
    int defineLength = 0;
    engine::Ref<engine::TextRenderer> textMesh;  // none: its own
    float ratio = 0.95f;
    void Refresh();
    DESCRIBED(BestFitTextMesh, defineLength, textMesh, ratio, Refresh)

private:
    void OnEnabled() override { Refresh(); }
    std::optional<float> cacheFontSize;
};

}  // namespace game
