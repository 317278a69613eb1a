#pragma once
#include "engine/base/math/Math.h"
#include "engine/base/types/Ref.h"

namespace engine {
class Camera;
class Entity;
class SpriteRenderer;
}  // namespace engine

// Places and sizes of things in the world, one coordinate at a time.
namespace game::TovHelpers {

void SetX(engine::Entity& object, float x);
void SetY(engine::Entity& object, float y);
void AddX(engine::Entity& object, float x);
void AddY(engine::Entity& object, float y);
void SetLocalX(engine::Entity& object, float x);
void SetLocalY(engine::Entity& object, float y);
void SetLocalZ(engine::Entity& object, float z);
void SetLocalPosition(engine::Entity& object, float x, float y);
void SetLocalScaleX(engine::Entity& object, float x);
void SetLocalScaleY(engine::Entity& object, float y);
void SetLocalScaleZ(engine::Entity& object, float z);

// What is seen becomes this large, in units. A sliced or tiled sprite is drawn taller, any other is stretched; a
// missing one is an error in the log.
void SetSizeX(engine::Ref<engine::SpriteRenderer> sprite, float width);
void SetSizeY(engine::Ref<engine::SpriteRenderer> sprite, float height);
void SetSize(engine::Ref<engine::SpriteRenderer> sprite, float width, float height);
inline void SetSize(engine::Ref<engine::SpriteRenderer> sprite, engine::Vec2 size) { SetSize(sprite, size.x, size.y); }
float GetSizeY(const engine::SpriteRenderer& sprite);
void SetAlpha(engine::SpriteRenderer& sprite, float alpha);  // images and labels have their own

void GetViewMinMax(const engine::Camera& cam, engine::Vec3& min, engine::Vec3& max);  // the corners of what it shows

}  // namespace game::TovHelpers
