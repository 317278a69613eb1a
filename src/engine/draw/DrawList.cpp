#include "engine/draw/DrawList.h"

#include "engine/draw/Gpu.h"
#include "engine/draw/gpu/TexturePlaces.h"
#include "engine/draw/material/Material.h"

namespace engine {
namespace {

std::uint32_t Multiplied(Tint c, bool addsLight) {
    const std::uint32_t a = c.a;
    const std::uint32_t alpha = addsLight ? 0 : a << 24;  // light covers nothing
    if (a == 255) return c.r | std::uint32_t{c.g} << 8 | std::uint32_t{c.b} << 16 | alpha;
    const auto by = [a](std::uint32_t v) { return (v * a + 127) / 255; };
    return by(c.r) | by(c.g) << 8 | by(c.b) << 16 | alpha;
}

// Normal and added light differ only in their colours.
bool Agree(const Paint& a, const Paint& b) {
    return a.material == b.material && a.values == b.values && a.masking == b.masking && a.level == b.level &&
           (a.blend == Blend::Multiply) == (b.blend == Blend::Multiply) &&
           (!a.material || (a.texture == b.texture && a.object == b.object));
}

}  // namespace

void DrawList::Clear() {
    maskOwner_ = nullptr;
    calls_.clear();
    points_.clear();
    indices_.clear();
}

std::uint32_t DrawList::Begin(const Paint& paint, std::span<const Vertex> vertices, std::size_t indices) {
    TexturePlaces& places = TheGpu().Places();
    // Materials see the picture by itself, from 0 to 1: they may look beside the pixel they paint.
    const Texture* texture = paint.texture || !paint.material ? paint.texture : paint.material->picture.Get();
    const bool whole = paint.material && paint.masking != Masking::Raise && paint.masking != Masking::Lower;
    const auto& place = whole ? (texture ? places.WholeOf(*texture) : places.PlainWhite())
                              : (texture ? places.Of(*texture) : places.White());
    const Call* last = calls_.empty() ? nullptr : &calls_.back();
    const bool same = last && last->picture == place.picture && !last->clearsMasks && Agree(last->paint, paint) &&
                      last->clip.has_value() == (paint.clip != nullptr) && (!paint.clip || *last->clip == *paint.clip);
    if (!same) {
        calls_.push_back(
            {.paint = paint, .picture = place.picture, .firstIndex = static_cast<std::uint32_t>(indices_.size())});
        if (paint.clip) calls_.back().clip = *paint.clip;
    }
    calls_.back().indices += static_cast<std::uint32_t>(indices);

    const auto first = static_cast<std::uint32_t>(points_.size());
    points_.resize(first + vertices.size());
    Point* to = points_.data() + first;
    const bool addsLight = paint.blend == Blend::Add && !paint.material;
    for (const Vertex& v : vertices) *to++ = {v.at, place.origin + v.uv * place.extent, Multiplied(v.color, addsLight)};
    return first;
}

void DrawList::Quads(const Paint& paint, std::span<const Vertex> corners) {
    const std::size_t count = corners.size() / 4;
    if (count == 0) return;
    std::uint32_t first = Begin(paint, corners.first(count * 4), count * 6);
    const std::size_t old = indices_.size();
    indices_.resize(old + count * 6);
    std::uint32_t* to = indices_.data() + old;
    for (std::size_t i = 0; i < count; ++i, first += 4) {
        for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) *to++ = first + corner;
    }
}

void DrawList::Triangles(const Paint& paint, std::span<const Vertex> vertices, std::span<const std::uint32_t> indices) {
    if (vertices.empty() || indices.size() < 3) return;
    indices = indices.first(indices.size() / 3 * 3);
    const std::uint32_t first = Begin(paint, vertices, indices.size());
    const auto last = static_cast<std::uint32_t>(vertices.size() - 1);
    for (const std::uint32_t i : indices) indices_.push_back(first + std::min(i, last));
}

bool DrawList::TakeMasks(const void* owner) {
    if (maskOwner_ == owner) return false;
    maskOwner_ = owner;
    calls_.push_back({.clearsMasks = true});
    return true;
}

}  // namespace engine
