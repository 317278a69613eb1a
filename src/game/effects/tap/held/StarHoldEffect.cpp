#include "game/effects/tap/held/StarHoldEffect.h"

#include "engine/draw/Camera.h"
#include "game/effects/Showing.h"
#include "game/effects/tap/flash/StarExplodeTapEffect.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/media/RendererHelpers.h"
#include "game/tiles/long/TileLong.h"

namespace game {
namespace {

using engine::Vec3;

}  // namespace

void StarHoldEffect::OnCreated() {
    if (engine::Camera::Main()) return;
    LogV2::LogError(
        "StarHoldEffect Main Camera not found. Please ensure there is a camera tagged as 'MainCamera' in the scene.");
}

void StarHoldEffect::SetUp(const TapEffectInput& data) {
    const auto* args = std::get_if<OnTileHit_PointerDownArgs>(&data);
    if (!args || !args->Tile) return;
    _currentTile = args->Tile;
    if (const engine::Camera* camera = engine::Camera::Main()) {
        _touchScreenPosition = camera->WorldToScreen({_currentTile->Position().x, args->WorldPosition.y, 0});
    }
    if (const auto* tile = dynamic_cast<TileLong*>(_currentTile.Get()); tile && tile->spriteLong) {
        for (const auto& particles : {_spinningStar, _glowCenter}) {
            if (particles) SetStartWidth(*particles, GetSpriteWorldWidth(*tile->spriteLong));
        }
    }
    Listen(*_currentTile, _currentTile->OnTileHit_PointerUp, {this, &StarHoldEffect::OnReleased});
    Listen(*_currentTile, _currentTile->OnTileHit_Completed, {this, &StarHoldEffect::OnCompleted});
}

void StarHoldEffect::OnFrame() {
    if (!_currentTile || !_currentTile->Owner().Active()) return Stop();
    if (_holdParticleSystem) _holdParticleSystem->Play();
    if (const engine::Camera* camera = engine::Camera::Main()) {
        const Vec3 place = camera->ScreenToWorld({_touchScreenPosition, 0});
        Owner().SetPosition({place.x, place.y + _yOffset, 0});
    }
}

void StarHoldEffect::Stop() {
    _currentTile = nullptr;
    StopListening();
    ResetState();
    Complete();
}

void StarHoldEffect::ResetState() {
    _touchScreenPosition = {0, 0};
    StopAndClear(_holdParticleSystem);
    Owner().SetActive(false);
}

}  // namespace game
