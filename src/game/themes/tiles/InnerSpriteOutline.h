#pragma once
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game {

// Says how wide the outline within a sprite is. Its shader knows by itself how large the picture is.
class InnerSpriteOutline : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;  // none: the one beside it
    int padding = -1;                                     // pixels; below 0 the shader's own
    void AddTexturePadding();                             // overlays call it when they have taken a tile's shape
    DESCRIBED(InnerSpriteOutline, _spriteRenderer, padding, AddTexturePadding)
};

}  // namespace game
