#pragma once
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// Marks where a tap missed in the older play scene, as high as the note: in one piece, or in the three of a theme.
class NoteDie : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> sprite;                    // the one piece
    std::vector<engine::Ref<engine::SpriteRenderer>> layoutTiles;  // foot, middle and head
    engine::Ref<engine::Entity> UIcurrent, UIthemes;               // hold the one and the others

    virtual void Setup(float height);
    virtual void FadeOut(float wait, float duration);  // seconds
    DESCRIBED(NoteDie, sprite, layoutTiles, UIcurrent, UIthemes)
};

}  // namespace game
