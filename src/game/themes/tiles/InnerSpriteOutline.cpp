#include "game/themes/tiles/InnerSpriteOutline.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/tiles/TileBase.h"

namespace game {

void InnerSpriteOutline::AddTexturePadding() {
    if (!_spriteRenderer) _spriteRenderer = Owner().Get<engine::SpriteRenderer>();
    if (_spriteRenderer && padding >= 0) _spriteRenderer->values.Set("_PaddingPixel", static_cast<float>(padding));
}

}  // namespace game
