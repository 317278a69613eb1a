#include "game/liveops/spin/screen/TransitionBackgroundEffect.h"

#include "engine/draw/material/Material.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"

namespace game {

void TransitionBackgroundEffect::OnFirstFrame() {
    if (_transitionImage) _transitionMaterial = _transitionImage->OwnMaterial();
    ResetTransition();
}

void TransitionBackgroundEffect::StartTransition() {
    if (!_transitionMaterial) return;
    _transitionTween.Kill();
    _transitionTween = engine::TweenOf<float>(
                           *this, [this] { return _transitionMaterial->Number("_Process"); },
                           [this](const float& process) { UpdateProcess(process); }, 1, _transitionDuration)
                           .SetEase(engine::Ease::Linear);
}

void TransitionBackgroundEffect::UpdateProcess(float process) const {
    if (_transitionMaterial) _transitionMaterial->Set("_Process", process);
    if (_sunBurstImage) _sunBurstImage->color.a = process;
}

void TransitionBackgroundEffect::ResetTransition() {
    _transitionTween.Kill();
    UpdateProcess(0);
}

}  // namespace game
