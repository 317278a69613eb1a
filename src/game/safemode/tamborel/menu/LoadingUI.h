#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Material;
class Texture;
}  // namespace engine

namespace game::tamborel {

// Covers the whole screen while the menu and the play change places. Its picture closes in the shape of a mask.
class LoadingUI final : public engine::Component {
public:
    engine::Ref<engine::Image> _loadingImage;
    float _duration = 0.45f;
    engine::Ease _ease = engine::Ease::InOutSine;
    std::vector<engine::Ref<engine::Texture>> _maskTextures;

    // `onComplete` comes when the cover is there, or gone.
    void ShowLoading(bool show, engine::Delegate<void()> onComplete = {});
    bool IsShowed() const { return _showed; }
    DESCRIBED(LoadingUI, _loadingImage, _duration, _ease, _maskTextures, _showed)

private:
    void OnCreated() override;
    engine::Ref<engine::Material> _maskMaterialInstance;
    bool _showed = true;
    engine::Tween _loadingTween;
};

}  // namespace game::tamborel
