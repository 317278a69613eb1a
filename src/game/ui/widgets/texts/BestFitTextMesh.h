#pragma once
#include "engine/scene/Component.h"

namespace engine {
class TextRenderer;
}  // namespace engine

namespace game {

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
