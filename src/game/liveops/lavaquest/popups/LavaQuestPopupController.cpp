#include "game/liveops/lavaquest/popups/LavaQuestPopupController.h"

#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/liveops/lavaquest/stage/LavaQuestScreenController.h"

namespace game {

using engine::Ease;

constexpr double kFade = 0.5;

void LavaQuestPopupController::OnCreated() {
    if (_claimButton) _claimButton->clicked += {this, &LavaQuestPopupController::Claim};
}

void LavaQuestPopupController::OnEnabled() {
    _canvasGroup->alpha = 0;
    for (const auto* elements : {&_beforeContentElements, &_afterContentElements}) {
        for (const AnimatedElement& element : *elements) {
            element.SetAlpha(0);
            element.SetActive(false);
        }
    }
}

void LavaQuestPopupController::ShowPopup(const engine::Any& data) {
    _isLeaving = false;
    SetData(data);
    engine::FadeTo(*_canvasGroup, 1, kFade).SetEase(Ease::InQuad);
    _imageSequence.Kill();
    _imageSequence = {};
    const double before = Animate(_beforeContentElements, 0);
    Animate(_afterContentElements, before + SpawnContent(before));
    _imageSequence.SetLife(*this);
    for (const LavaQuestSoundData& sound : _showSounds)
        LavaQuestScreenController::TryPlaySound(sound.SoundName, sound.Volume);
}

void LavaQuestPopupController::StepIn(double at, engine::Entity& object, engine::CanvasGroup& group) {
    group.alpha = 0;
    const auto begin = [shown = engine::Ref(object)] { shown->SetActive(true); };
    _imageSequence.CallAt(at, {*this, begin});
    _imageSequence.Insert(at, engine::FadeTo(group, 1, _animationDuration).SetEase(Ease::OutQuad));
    _imageSequence.Insert(
        at, engine::ScaleTo(object, 1, _animationDuration).From(engine::Vec3(0.5f)).SetEase(Ease::OutBack));
}

double LavaQuestPopupController::Animate(const std::vector<AnimatedElement>& elements, double startTime) {
    double at = startTime;
    for (const AnimatedElement& element : elements) {
        if (engine::Entity* object = element.Transform()) {
            const auto begin = [this, element] {
                element.SetActive(true);
                if (_playSoundOnStepIn) LavaQuestScreenController::TryPlaySound(LavaQuestSoundName::StepPopup, 1);
            };
            _imageSequence.CallAt(at, {*this, begin});
            _imageSequence.Insert(at, element.DOFadeAnim(1, _animationDuration).SetEase(Ease::OutQuad));
            _imageSequence.Insert(
                at, engine::ScaleTo(*object, 1, _animationDuration).From(engine::Vec3(0.5f)).SetEase(Ease::OutBack));
        }
        at += _delayBetween;
    }
    return elements.empty() ? 0 : at - startTime - _delayBetween + _animationDuration;
}

void LavaQuestPopupController::HidePopup() {
    if (std::exchange(_isLeaving, true)) return;
    _imageSequence.Kill();
    engine::FadeTo(*_canvasGroup, 0, kFade)
        .SetEase(Ease::OutQuad)
        .OnComplete({this, &LavaQuestPopupController::OnHidden});
}

void LavaQuestPopupController::OnHidden() {
    Owner().SetActive(false);
    if (LavaQuestScreenController* lake = LavaQuestScreenController::Instance()) lake->CheckEventEnd();
}

}  // namespace game
