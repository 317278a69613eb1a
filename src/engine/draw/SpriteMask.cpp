/*
 * Enters enabled masks with the drawing and turns their sprite into quads that raise the mask.
 */
#include "engine/draw/SpriteMask.h"

#include "engine/draw/Drawing.h"
#include "engine/draw/SpriteShape.h"
#include "engine/scene/Entity.h"

namespace engine {

void SpriteMask::OnEnabled() { TheDrawing().Add(*this); }
void SpriteMask::OnDisabled() { TheDrawing().Remove(*this); }

void SpriteMask::Draw(DrawList& list) const {
    const Sprite* shown = sprite.Get();
    const Texture* texture = shown ? shown->GetTexture() : nullptr;
    if (!texture) return;
    // The pivot is a share of the size; shifting by it puts that point on the object's origin.
    const Vec2 size = shown->Size(), pivot = shown->Facts().pivot * size;
    std::vector<Corner> corners;
    Cover(corners, *shown, {}, {-pivot.x, -pivot.y, size.x, size.y}, 1 / shown->PixelsPerUnit());
    std::vector<Vertex> placed;
    for (const Corner& c : corners) {
        // The cutoff travels as the vertex colour's alpha, so each mask can have its own.
        placed.push_back({Owner().ToWorld({c.at, 0}), c.uv, Color{1, 1, 1, alphaCutoff}});
    }
    list.Quads({.texture = texture, .masking = Masking::Raise, .level = 0}, placed);
}

}  // namespace engine
