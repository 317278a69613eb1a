#pragma once
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
class TextRenderer;
}  // namespace engine

namespace game::quillarc {

// A text or picture that pops up, a little turned, and fades.
class TextFly final : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    engine::Ref<engine::TextRenderer> _text;
    void SetText(const std::string& text);
    void ShowEffect();
    DESCRIBED(TextFly, _spriteRenderer, _text)

private:
    void OnEnabled() override;
};

}  // namespace game::quillarc
