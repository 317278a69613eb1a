#include "engine/draw/Sprite.h"

#include "engine/base/Kept.h"

namespace engine {

static PerRun<Kept<Sprite>> sprites;

Sprite& Sprite::Make(Texture& texture, const SpriteFacts& facts, std::string name) {
    return Make(texture, {0, 0, texture.Size().x, texture.Size().y}, facts, std::move(name));
}
Sprite& Sprite::Make(Texture& texture, Rect rect, const SpriteFacts& facts, std::string name) {
    Sprite& sprite = sprites->Add(new Sprite);
    sprite.name = name.empty() ? texture.name : std::move(name);
    sprite.texture_ = texture;
    sprite.facts_ = facts;
    const Vec2 size = texture.Size();
    const Vec2 from = glm::clamp(Vec2(rect.x, rect.y), Vec2(0), size);
    const Vec2 to = glm::clamp(Vec2(rect.Right(), rect.Top()), from, size);
    sprite.rect_ = {from.x, from.y, to.x - from.x, to.y - from.y};
    const Vec2 one = glm::max(size, Vec2(1));
    sprite.uv_ = {from.x / one.x, from.y / one.y, (to.x - from.x) / one.x, (to.y - from.y) / one.y};
    return sprite;
}
void Sprite::Destroy() { sprites->Drop(*this); }

}  // namespace engine
