#include "game/gameplay/tiles/SpriteFades.h"

#include "engine/draw/SpriteRenderer.h"

namespace game {

engine::TweenOf<float> FadeTo(engine::SpriteRenderer& sprite, float alpha, double seconds) {
    engine::SpriteRenderer* const one = &sprite;
    return {sprite, [one] { return one->color.a; }, [one](const float& a) { one->color.a = a; }, alpha, seconds};
}

void BlinkThreeTimes(engine::SpriteRenderer& sprite) {
    engine::SpriteRenderer* const one = &sprite;
    FadeTo(sprite, 0.1f, 0.2).SetLoops(3).OnComplete({sprite, [one] { one->color.a = 1; }});
}

}  // namespace game
