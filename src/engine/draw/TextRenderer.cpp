#include "engine/draw/TextRenderer.h"

#include "engine/scene/Entity.h"

namespace engine {
namespace {
constexpr float kUnit = 0.1f;              // of a length of the style
constexpr float kPixelsPerUnit = 109.76f;  // of the play field on the phone's screen
constexpr float kPunch = 1.3f;  // a text that only swells so far keeps its glyphs: larger ones fill the atlas
}  // namespace

void TextRenderer::Update() const {
    // Letters are drawn anew only when the object has grown beyond what they were drawn for, and then for more.
    const Vec3 scale = glm::abs(Owner().WorldScale());
    const float needed = std::clamp(std::max(scale.x, scale.y), 0.25f, 4.0f);
    if (needed > sharpness_ * kPunch) sharpness_ = std::exp2(std::ceil(std::log2(needed) - 0.001f));
    layout_.Set(text, style, size / kUnit, kPixelsPerUnit * kUnit * sharpness_);
}

Vec2 TextRenderer::TextSize() const {
    Update();
    return layout_.Size() * kUnit;
}

Bounds TextRenderer::WorldBounds() const {
    const Vec2 taken = TextSize(), half(size.x > 0 ? size.x / 2 : taken.x / 2, size.y > 0 ? size.y / 2 : taken.y / 2);
    const Mat4& world = Owner().WorldMatrix();
    const Vec3 across(world[0] * half.x), up(world[1] * half.y);
    return {Vec3(world[3]), glm::abs(across) + glm::abs(up)};
}

void TextRenderer::Draw(DrawList& list) const {
    Update();
    const Vec2 taken = layout_.Size() * kUnit;
    const Vec2 room(size.x > 0 ? size.x : taken.x, size.y > 0 ? size.y : taken.y);
    const Mat4& world = Owner().WorldMatrix();
    thread_local std::vector<Vertex> placed;
    placed.clear();
    for (Vertex v : layout_.Corners()) {
        v.at = Vec3(world * Vec4(Vec2(v.at) * kUnit - room / 2.0f, 0, 1));
        placed.push_back(v);
    }
    list.Quads(PaintFor(&layout_.Sheet()), placed);
}

}  // namespace engine
