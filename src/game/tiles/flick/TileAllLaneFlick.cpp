#include "game/tiles/flick/TileAllLaneFlick.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/kit/Singleton.h"
#include "game/tiles/special/DissolveEffect.h"
#include "game/tiles/special/FlickArrowsScaling.h"
#include "game/ui/TovHelpers.h"

namespace game {

float TileAllLaneFlick::GetMinSwipeDistance() const {
    const auto& feature = Singleton::FeatureConfig().AllLaneFlickNote;
    return feature.IsEnabled() ? feature.Config().FlickDistance : _defaultMinFlickDistance;
}

float TileAllLaneFlick::MiddleX() const {
    const engine::Entity* parent = Owner().Parent();
    return parent ? parent->Position().x : 0;
}

void TileAllLaneFlick::Setup(const NotePtr& note, const Place& place) {
    TileFlick::Setup(note, place);
    if (_dissolveEffect) _dissolveEffect->Reset();
    if (_flickArrowsScaling) _flickArrowsScaling->Setup();
}

void TileAllLaneFlick::SetSize(float sizeX, float sizeY) {
    TileBase::SetSize(sizeX, sizeY);
    TovHelpers::SetSizeX(*sprite, _scaleX * sizeX);
    const float scale = sprite->Owner().LocalScale().x;
    sprite->Owner().SetLocalScale({scale, scale, 1});
    Pad();
}

void TileAllLaneFlick::DoHitEffect(Vec3 worldPosition) {
    TileFlick::DoHitEffect(worldPosition);
    sprite->color.a = 1;
}

void TileAllLaneFlick::ProcessHitFeedback() {
    TileFlick::ProcessHitFeedback();
    if (_dissolveEffect) _dissolveEffect->StartDissolve();
}

}  // namespace game
