#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

// Lets touches pass through the clear parts of an image.
class AlphaHitImage : public engine::Component {
public:
    engine::Ref<engine::Image> _img;
    float _alphaThreshold = 0.1f;
    DESCRIBED(AlphaHitImage, _img, _alphaThreshold)

private:
    void OnCreated() override;
};

}  // namespace game
