#pragma once
#include "engine/motion/Ease.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

// The motions of one star or crown: it drops into its place, and a copy of it jumps away.
class StarCrownAnimation : public engine::Component {
public:
    std::vector<engine::Ref<engine::Image>> _icon;  // the images that fade
    engine::Ease _appearEase = engine::Ease::OutBack;
    float _appearScale = 3;
    engine::Vec3 _originalScale{1};

    engine::Sequence GetAppearAnimation(float duration, float delay);  // hides it at once
    engine::Sequence GetJumpToAnimation(engine::Vec3 position, float duration, float delay);
    void OnAppearComplete() { Put(_originalScale, 1); }
    DESCRIBED(StarCrownAnimation, _icon, _appearEase, _appearScale, _originalScale)

private:
    void Put(engine::Vec3 scale, float alpha);
};

}  // namespace game
