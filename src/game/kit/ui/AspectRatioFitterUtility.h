#pragma once
#include "engine/scene/Component.h"

namespace engine {
class AspectFitter;
class Image;
}  // namespace engine

namespace game {

// Gives an aspect fitter the shape of an image's sprite when it starts. Both are by default those beside it.
class AspectRatioFitterUtility : public engine::Component {
public:
    engine::Ref<engine::AspectFitter> _aspectRatioFitter;
    engine::Ref<engine::Image> _image;

    bool ApplyAspectRatio();  // each answers whether it could
    bool ApplyAspectRatio(float width, float height) const;
    bool ApplyFromCurrentImageSprite() const;
    DESCRIBED(AspectRatioFitterUtility, _aspectRatioFitter, _image, ApplyFromCurrentImageSprite)

protected:
    void OnCreated() override;
    void OnFirstFrame() override { ApplyAspectRatio(); }
};

}  // namespace game
