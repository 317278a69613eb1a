#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Canvas;
class Clip;
class Entity;
class Particles;
class Sprite;
}  // namespace engine

namespace game {

// Fragments that fly to a point of the screen. Each flight is a copy, which goes when the last one has arrived.
class ArtistCollectionFlyEffect : public engine::Component {
public:
    engine::Ref<engine::Entity> _particleForceField;  // draws them
    engine::Ref<engine::Particles> _spawnEffect;
    std::vector<engine::Ref<engine::Particles>> _textureEffectList;  // those that show the picture
    engine::Ref<engine::Canvas> _canvas;
    engine::Ref<engine::Clip> _flyInSound;

    void PlayEffect(engine::Vec3 targetScreenPosition, engine::Ref<engine::Sprite> icon);
    DESCRIBED(ArtistCollectionFlyEffect, _particleForceField, _spawnEffect, _textureEffectList, _canvas, _flyInSound)

private:
    void OnCreated() override;
    void PlayEffect();
    void PlaySound() const;
    void HandleParticleCollision(engine::Entity&) { PlaySound(); }
    void OnEnded();

    engine::Vec3 _target{0};
    engine::Ref<engine::Sprite> _icon;
};

}  // namespace game
