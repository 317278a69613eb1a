#include "game/gameplay/tiles/ObjectEffectTile.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/tiles/EffectPlayer.h"

namespace game {

engine::Entity* ObjectEffectTile::Target() const {
    if (spriteRenderer) return &spriteRenderer->Owner();
    if (particle) return &particle->Owner();
    return gameObject.Get();
}

void ObjectEffectTile::Setup(engine::Entity* camera) const {
    engine::Entity* target = Target();
    if (!target) return;
    if (spriteRenderer) {
        spriteRenderer->SetEnabled(defaultState);
        if (changeAlpha) spriteRenderer->color.a = 1;
    } else if (particle) {
        particle->Clear();
    } else {
        target->SetActive(defaultState);
    }
    if (isChildOfCamera && camera) target->SetParent(camera);
}

void ObjectEffectTile::Hit(engine::Vec3 position) const {
    engine::Entity* target = Target();
    if (!target) return;
    if (spriteRenderer) {
        spriteRenderer->SetEnabled(hitState);
        if (changeAlpha) spriteRenderer->color.a = alpha;
    } else if (particle) {
        particle->Play();
    } else {
        target->SetActive(hitState);
    }
    if (shouldSetPositionWhenHit) target->SetPosition(position);
}

void ObjectEffectTile::Dispose() const {
    if (!spriteRenderer && particle) engine::Destroy(particle->Owner());
}

}  // namespace game
