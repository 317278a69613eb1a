/*
 * Changes one coordinate of an entity's position or scale by reading the whole vector, replacing
 * one component and writing it back, so the others keep their values. The size setters compare the
 * wanted size with the sprite's present bounds in the world and change scale or drawn size by that
 * ratio. SetSize does the width first, and the height then starts from bounds measured anew.
 */
#include "game/ui/TovHelpers.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"

namespace game::TovHelpers {
namespace {

// Sizes are divided by this one: zero, infinity or NaN would spoil the scale for good, so such a
// sprite is left as it is.
bool CanScale(float size) { return size != 0 && std::isfinite(size); }

enum Axis : int { X, Y, Z };
// The vector comes by value, so the changed copy is returned and the caller's own stays untouched.
engine::Vec3 With(engine::Vec3 vector, Axis axis, float value) {
    vector[axis] = value;
    return vector;
}

}  // namespace

void SetX(engine::Entity& object, float x) { object.SetPosition(With(object.Position(), X, x)); }
void SetY(engine::Entity& object, float y) { object.SetPosition(With(object.Position(), Y, y)); }
void AddX(engine::Entity& object, float x) { SetX(object, object.Position().x + x); }
void AddY(engine::Entity& object, float y) { SetY(object, object.Position().y + y); }
void SetLocalX(engine::Entity& object, float x) { object.SetLocalPosition(With(object.LocalPosition(), X, x)); }
void SetLocalY(engine::Entity& object, float y) { object.SetLocalPosition(With(object.LocalPosition(), Y, y)); }
void SetLocalZ(engine::Entity& object, float z) { object.SetLocalPosition(With(object.LocalPosition(), Z, z)); }
void SetLocalPosition(engine::Entity& object, float x, float y) {
    object.SetLocalPosition({x, y, object.LocalPosition().z});
}
void SetLocalScaleX(engine::Entity& object, float x) { object.SetLocalScale(With(object.LocalScale(), X, x)); }
void SetLocalScaleY(engine::Entity& object, float y) { object.SetLocalScale(With(object.LocalScale(), Y, y)); }
void SetLocalScaleZ(engine::Entity& object, float z) { object.SetLocalScale(With(object.LocalScale(), Z, z)); }

void SetSizeX(engine::Ref<engine::SpriteRenderer> sprite, float width) {
    if (!sprite) return engine::LogError("TovHelpers => SetSizeX: SpriteRenderer is null.");
    const float now = sprite->WorldBounds().Size().x;
    // The ratio is applied to the local scale: at 2 units wide with a local scale of 3, a wanted
    // width of 4 gives 3 * (4 / 2) = 6.
    if (CanScale(now)) SetLocalScaleX(sprite->Owner(), sprite->Owner().LocalScale().x * (width / now));
}

void SetSizeY(engine::Ref<engine::SpriteRenderer> sprite, float height) {
    if (!sprite) return engine::LogError("TovHelpers => SetSizeY: SpriteRenderer is null.");
    const float now = sprite->WorldBounds().Size().y;
    if (!CanScale(now)) return;
    // These modes take the ratio in their drawn size and keep their scale. Drawn 2 high, seen 4
    // high and wanted 6 high gives 2 * 6 / 4 = 3.
    if (sprite->mode == engine::SpriteMode::Sliced || sprite->mode == engine::SpriteMode::Tiled) {
        const engine::Vec2 drawn = sprite->Size();
        sprite->size = {drawn.x, drawn.y * height / now};
        return;
    }
    SetLocalScaleY(sprite->Owner(), sprite->Owner().LocalScale().y * (height / now));
}

void SetSize(engine::Ref<engine::SpriteRenderer> sprite, float width, float height) {
    SetSizeX(sprite, width);
    SetSizeY(sprite, height);
}

float GetSizeY(const engine::SpriteRenderer& sprite) {
    // For a sliced sprite this is the drawn height times its own local scale, without the scale of
    // its parents, which the bounds in the world do include.
    if (sprite.mode != engine::SpriteMode::Sliced) return sprite.WorldBounds().Size().y;
    return sprite.Size().y * sprite.Owner().LocalScale().y;
}

void SetAlpha(engine::SpriteRenderer& sprite, float alpha) { sprite.color.a = alpha; }

void GetViewMinMax(const engine::Camera& cam, engine::Vec3& min, engine::Vec3& max) {
    const engine::Rect seen = cam.VisibleArea();
    min = {seen.x, seen.y, 0};
    max = {seen.Right(), seen.Top(), 0};
}

}  // namespace game::TovHelpers
