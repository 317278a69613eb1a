#pragma once
#include "engine/base/Math.h"

namespace engine {
class Entity;
class SpriteRenderer;
}  // namespace engine

// Places and sizes of things in the world, one coordinate at a time.
namespace game::TovHelpers {

void SetX(engine::Entity& object, float x);
void SetY(engine::Entity& object, float y);

// What is seen becomes this large, in units. A sliced or tiled sprite is drawn taller, any other is stretched.
void SetSizeX(engine::SpriteRenderer& sprite, float width);
void SetSizeY(engine::SpriteRenderer& sprite, float height);
void SetSize(engine::SpriteRenderer& sprite, float width, float height);
float GetSizeY(const engine::SpriteRenderer& sprite);
void SetAlpha(engine::SpriteRenderer& sprite, float alpha);

}  // namespace game::TovHelpers
