#include "game/safemode/tamborel/menu/LoadingUI.h"

#include "engine/base/math/Random.h"
#include "engine/motion/PictureTweens.h"
#include "engine/ui/Image.h"

namespace game::tamborel {
namespace {
constexpr const char* kCutoff = "_Cutoff";
}

void LoadingUI::OnCreated() {
    if (!_loadingImage->material) return;
    _maskMaterialInstance = _loadingImage->OwnMaterial();
    _maskMaterialInstance->Set(kCutoff, _showed ? 1.0f : 0.0f);
}

void LoadingUI::ShowLoading(bool show, engine::Delegate<void()> onComplete) {
    _showed = show;
    if (!_maskMaterialInstance) return;
    const engine::Ref<engine::Texture> mask = engine::TheRandom().Pick(_maskTextures);
    _maskMaterialInstance->Set("_MaskTex", mask.Get());
    _loadingImage->takesTouches = show;
    _loadingTween.Kill();
    _loadingTween =
        engine::TweenMaterial(*_maskMaterialInstance, kCutoff, show ? 1.0f : 0.0f, static_cast<double>(_duration))
            .SetEase(_ease)
            .SetLife(*this);
    if (onComplete) _loadingTween.OnComplete(std::move(onComplete));
}

}  // namespace game::tamborel
