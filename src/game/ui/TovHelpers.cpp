#include "game/ui/TovHelpers.h"

#include "engine/draw/SpriteRenderer.h"

namespace game::TovHelpers {
namespace {

bool CanScale(float size) { return size != 0 && std::isfinite(size); }

}  // namespace

void SetX(engine::Entity& object, float x) {
    const engine::Vec3 place = object.Position();
    object.SetPosition({x, place.y, place.z});
}
void SetY(engine::Entity& object, float y) {
    const engine::Vec3 place = object.Position();
    object.SetPosition({place.x, y, place.z});
}

void SetSizeX(engine::SpriteRenderer& sprite, float width) {
    const float now = sprite.WorldBounds().Size().x;
    if (!CanScale(now)) return;
    engine::Vec3 scale = sprite.Owner().LocalScale();
    scale.x *= width / now;
    sprite.Owner().SetLocalScale(scale);
}

void SetSizeY(engine::SpriteRenderer& sprite, float height) {
    const float now = sprite.WorldBounds().Size().y;
    if (!CanScale(now)) return;
    if (sprite.mode == engine::SpriteMode::Sliced || sprite.mode == engine::SpriteMode::Tiled) {
        const engine::Vec2 drawn = sprite.Size();
        sprite.size = {drawn.x, drawn.y * height / now};
        return;
    }
    engine::Vec3 scale = sprite.Owner().LocalScale();
    scale.y *= height / now;
    sprite.Owner().SetLocalScale(scale);
}

void SetSize(engine::SpriteRenderer& sprite, float width, float height) {
    SetSizeX(sprite, width);
    SetSizeY(sprite, height);
}

float GetSizeY(const engine::SpriteRenderer& sprite) {
    if (sprite.mode != engine::SpriteMode::Sliced) return sprite.WorldBounds().Size().y;
    return sprite.Size().y * sprite.Owner().LocalScale().y;
}

void SetAlpha(engine::SpriteRenderer& sprite, float alpha) { sprite.color.a = alpha; }

}  // namespace game::TovHelpers
