#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// Places and sizes the arrows of a flick tile: by the device, or to lie on the middle of the tile's picture.
class FlickArrowsScaling : public engine::Component {
public:
    float _phoneFlickArrowsY = 1.9f, _phoneFlickArrowsScaleFactor = 0.9f;
    float _tabletFlickArrowsY = 2.75f, _tabletFlickArrowsScaleFactor = 1.3f;
    bool _enableAdaptiveScaling = false;  // by the picture
    engine::Ref<engine::SpriteRenderer> _mainSpriteRenderer;
    engine::Ref<engine::Entity> _flickArrowsContainer;  // none: its own object

    void Setup();
    void Reset();

    DESCRIBED(FlickArrowsScaling, _phoneFlickArrowsY, _phoneFlickArrowsScaleFactor, _tabletFlickArrowsY,
              _tabletFlickArrowsScaleFactor, _enableAdaptiveScaling, _mainSpriteRenderer, _flickArrowsContainer)

protected:
    void OnCreated() override;

private:
    void Place(float y, float scale) const;
    engine::Vec3 _originalPosition{0};
};

}  // namespace game
