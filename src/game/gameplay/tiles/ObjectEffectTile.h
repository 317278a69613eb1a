#pragma once
#include "engine/base/math/Math.h"
#include "engine/base/types/Ref.h"

namespace engine {
class Entity;
class SpriteRenderer;
}  // namespace engine

namespace game {

class EffectPlayer;

// Something on a tile that is one way before it is hit and another way after. The first target that is set counts.
struct ObjectEffectTile {
    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    engine::Ref<EffectPlayer> particle;  // plays when the tile is hit
    engine::Ref<engine::Entity> gameObject;
    bool defaultState = true, hitState = false;  // seen or not
    bool isChildOfCamera = false;                // it stays on the screen while the tile goes on
    bool shouldSetPositionWhenHit = false;
    bool changeAlpha = false;
    float alpha = 0;

    void Setup(engine::Entity* camera) const;
    void Hit(engine::Vec3 position) const;
    void Dispose() const;

    DESCRIBED(ObjectEffectTile, spriteRenderer, particle, gameObject, defaultState, hitState, isChildOfCamera,
              shouldSetPositionWhenHit, changeAlpha, alpha)

private:
    engine::Entity* Target() const;
};

}  // namespace game
