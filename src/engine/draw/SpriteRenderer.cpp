#include "engine/draw/SpriteRenderer.h"

#include "engine/scene/Entity.h"

namespace engine {

Vec2 SpriteRenderer::Size() const {
    const Sprite* shown = sprite.Get();
    if (!shown) return {0, 0};
    Vec2 own = shown->Size();
    for (int i = 0; i < 2 && mode != SpriteMode::Simple; ++i) {
        if (size[i] != 0) own[i] = size[i];
    }
    return own;
}

void SpriteRenderer::Update() const {
    const Look now{sprite,
                   size,
                   flipX,
                   flipY,
                   {mode, tileMode, adaptiveThreshold, true, fillMethod, fillFrom, clockwise, fillAmount},
                   Owner().Moved()};
    const Tint tint(color);
    if (now == look_ && tint == tint_) return;
    look_ = now;
    tint_ = tint;
    corners_.clear();
    const Mat4& world = Owner().WorldMatrix();
    const Sprite* shown = sprite.Get();
    if (!shown) {
        bounds_ = {Vec3(world[3]), Vec3(0)};
        return;
    }
    const Vec2 area = Size(), pivot = shown->Facts().pivot * area;
    thread_local std::vector<Corner> pieces;
    pieces.clear();
    Cover(pieces, *shown, now.shape, {-pivot.x, -pivot.y, area.x, area.y}, 1 / shown->PixelsPerUnit());
    const Vec2 flip(flipX ? -1 : 1, flipY ? -1 : 1);
    const auto place = [&](Vec2 at) { return Vec3(world * Vec4(at * flip, 0, 1)); };
    corners_.reserve(pieces.size());
    for (const Corner& c : pieces) corners_.push_back({place(c.at), c.uv, tint});

    Vec3 low = place(-pivot), high = low;
    for (const Vec2 at : {Vec2(area.x, 0) - pivot, area - pivot, Vec2(0, area.y) - pivot}) {
        low = glm::min(low, place(at));
        high = glm::max(high, place(at));
    }
    bounds_ = {(low + high) * 0.5f, (high - low) * 0.5f};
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
    list.Quads(paint, corners_);
}

}  // namespace engine
