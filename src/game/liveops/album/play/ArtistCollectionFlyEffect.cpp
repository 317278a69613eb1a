/*
 * Runs one flight of particles to a screen point, with a sound for each arrival, and destroys its
 * own entity when the spawning effect ends. The public PlayEffect places the target and then
 * restarts the particles through the private one.
 */
#include "game/liveops/album/play/ArtistCollectionFlyEffect.h"

#include "engine/particles/Particles.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "game/audio/AudioEffectManager.h"

namespace game {

void ArtistCollectionFlyEffect::OnCreated() {
    _spawnEffect->arrived += {this, &ArtistCollectionFlyEffect::HandleParticleCollision};
    _spawnEffect->ended += {this, &ArtistCollectionFlyEffect::OnEnded};
}

void ArtistCollectionFlyEffect::PlayEffect(engine::Vec3 targetScreenPosition, engine::Ref<engine::Sprite> icon) {
    _target = targetScreenPosition;
    _icon = std::move(icon);
    // The canvas is fitted before the screen point is converted on it; the depth of the force
    // field is kept.
    _canvas->Fit();
    const engine::Vec2 place = engine::Canvas::PointOn(*_particleForceField->Parent(), engine::Vec2(_target));
    _particleForceField->SetLocalPosition({place, _particleForceField->LocalPosition().z});
    PlayEffect();
}

void ArtistCollectionFlyEffect::PlayEffect() {
    for (const auto& effect : _textureEffectList) {
        // Without an icon the effects keep the sprite they have.
        if (effect && _icon) effect->sprite = _icon;
    }
    _spawnEffect->Restart();
}

void ArtistCollectionFlyEffect::PlaySound() const {
    if (_flyInSound) AudioEffectManager::Instance().PlaySoundOneShot(_flyInSound, 0.5f, 1);
}

void ArtistCollectionFlyEffect::OnEnded() { engine::Destroy(Owner()); }

}  // namespace game
