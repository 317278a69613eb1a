#include "game/gameplay/tiles/SpriteFades.h"

namespace game {

engine::Tween BlinkThreeTimes(engine::SpriteRenderer& sprite) {
    engine::SpriteRenderer* const one = &sprite;
    engine::TheTweens().Kill(sprite);
    sprite.color.a = 1;
    return FadeTo(sprite, 0.1f, 0.2).SetLoops(3).OnComplete({sprite, [one] { one->color.a = 1; }});
}

}  // namespace game
