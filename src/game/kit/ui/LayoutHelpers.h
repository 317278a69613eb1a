#pragma once
// Small components that keep a layout right.
#include "engine/scene/Component.h"

namespace engine {
class AspectFitter;
class Image;
class Sprite;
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

// The same only on request, and only for another sprite than last time.
class AspectRatioImageSync : public AspectRatioFitterUtility {
public:
    void UpdateAspectRatio();
    DESCRIBED(AspectRatioImageSync, UpdateAspectRatio)

private:
    void OnFirstFrame() override {}
    engine::Ref<engine::Sprite> _lastSprite;
};

// Lays out its object and all below it when it starts.
class ForceUpdateRectTransform : public engine::Component {
public:
    DESCRIBED(ForceUpdateRectTransform)

private:
    void OnFirstFrame() override;
};

}  // namespace game
