#include "game/tiles/special/FlickArrowsScaling.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/player/GlobalService.h"

namespace game {

void FlickArrowsScaling::OnCreated() {
    if (!_flickArrowsContainer) _flickArrowsContainer = Owner();
    _originalPosition = _flickArrowsContainer->LocalPosition();
}

void FlickArrowsScaling::Setup() {
    if (_enableAdaptiveScaling && _mainSpriteRenderer && _mainSpriteRenderer->sprite) {
        const float scale = _mainSpriteRenderer->Owner().LocalScale().y;
        const float middle = 0.5f - _mainSpriteRenderer->sprite->Facts().pivot.y;
        return Place(scale * middle * _mainSpriteRenderer->Size().y, scale);
    }
    if (GlobalService::IsLargeScreenDevice()) Place(_tabletFlickArrowsY, _tabletFlickArrowsScaleFactor);
    else Place(_phoneFlickArrowsY, _phoneFlickArrowsScaleFactor);
}

void FlickArrowsScaling::Place(float y, float scale) const {
    const engine::Vec3 now = _flickArrowsContainer->LocalPosition();
    _flickArrowsContainer->SetLocalPosition({now.x, y, now.z});
    _flickArrowsContainer->SetLocalScale(engine::Vec3(scale));
}

void FlickArrowsScaling::Reset() {
    _flickArrowsContainer->SetLocalPosition(_originalPosition);
    _flickArrowsContainer->SetLocalScale(engine::Vec3(1));
}

}  // namespace game
