#pragma once
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// Shows a part of a sprite whose material has a "_Fill".
class SpriteFill : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> spriteRenderer;  // none: the one beside it
    float fill = 0;

    void SetFill(float value);
    DESCRIBED(SpriteFill, spriteRenderer, fill, SetFill)

private:
    void OnCreated() override;
};

}  // namespace game
