/*
 * Turns a sprite into quads in the world and caches them in two stages. Build makes corners in the
 * object's own space when the look has changed; Update places them again when look, tint or the
 * owner's movement has. WorldBounds and Draw both begin with Update, so neither depends on the
 * other being called first.
 */
#include "engine/draw/SpriteRenderer.h"

#include "engine/scene/Entity.h"

namespace engine {

Vec2 SpriteRenderer::Size() const {
    const Sprite* shown = sprite.Get();
    if (!shown) return {0, 0};
    Vec2 own = shown->Size();
    // Each axis for itself: size {0, 3} on a sprite of 2 by 1 gives 2 by 3.
    for (int i = 0; i < 2 && mode != SpriteMode::Simple; ++i) {
        if (size[i] != 0) own[i] = size[i];
    }
    return own;
}

void SpriteRenderer::Build(const Look& look) const {
    look_ = look;
    corners_.clear();
    area_ = {};
    const Sprite* shown = sprite.Get();
    if (!shown) return;
    const Vec2 taken = Size(), pivot = shown->Facts().pivot * taken;
    area_ = {-pivot.x, -pivot.y, taken.x, taken.y};
    Cover(corners_, *shown, look.shape, area_, 1 / shown->PixelsPerUnit());
    // Mirrored about the pivot at 0: an area from -1 to 2 becomes one from -2 to 1.
    if (flipX) area_.x = -area_.Right();
    if (flipY) area_.y = -area_.Top();
    for (Corner& c : corners_) c.at *= Vec2(flipX ? -1 : 1, flipY ? -1 : 1);
}

void SpriteRenderer::Update() const {
    const Look look{
        sprite,
        size,
        flipX,
        flipY,
        {mode, tileMode, adaptiveThreshold, true, fillMethod, fillFrom, clockwise, fillAmount},
    };
    const Tint tint(color);
    const std::uint32_t moved = Owner().Moved();
    const bool same = look == look_;
    if (same && tint == tint_ && moved == moved_) return;
    if (!same) Build(look);
    tint_ = tint;
    moved_ = moved;

    const Mat4& world = Owner().WorldMatrix();
    // Corners lie at z 0, so the matrix's third column is not needed.
    const Vec3 x(world[0]), y(world[1]), origin(world[3]);
    placed_.resize(corners_.size());
    for (std::size_t i = 0; i < placed_.size(); ++i) {
        const Corner& c = corners_[i];
        placed_[i] = {origin + x * c.at.x + y * c.at.y, c.uv, tint};
    }
    const Vec2 middle = area_.Center();
    // The absolute axes give half the size of the box around a turned sprite: 2 by 2 at 45 degrees
    // reaches 0.71 + 0.71 = 1.41 each way.
    bounds_ = {origin + x * middle.x + y * middle.y,
               glm::abs(x) * (area_.width / 2) + glm::abs(y) * (area_.height / 2)};
}

Bounds SpriteRenderer::WorldBounds() const {
    Update();
    return bounds_;
}
void SpriteRenderer::Draw(DrawList& list) const {
    Update();
    const Sprite* shown = sprite.Get();
    if (!shown || tint_.a == 0) return;
    const Texture* texture = shown->GetTexture();
    if (!texture) return;
    Paint paint = PaintFor(texture);
    paint.blend = blend;
    list.Quads(paint, placed_);
}

}  // namespace engine
