#pragma once
#include "engine/base/types/Any.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Entity.h"
#include "game/liveops/lavaquest/popups/AnimatedElement.h"

namespace engine {
class Button;
}

namespace game {

// A message on the lake. Its parts step in one after the other: those before the content, the content, those after it.
class LavaQuestPopupController : public engine::Component {
public:
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Button> _claimButton;
    std::vector<AnimatedElement> _beforeContentElements, _afterContentElements;
    float _animationDuration = 0.5f, _delayBetween = 0.2f;
    std::vector<LavaQuestSoundData> _showSounds;
    bool _playSoundOnStepIn = false;

    void ShowPopup(const engine::Any& data);
    virtual void HidePopup();
    virtual void OnClaimClicked() { HidePopup(); }
    virtual void OnKeyBack() { Claim(); }
    DESCRIBED(LavaQuestPopupController, _canvasGroup, _claimButton, _beforeContentElements, _afterContentElements,
              _animationDuration, _delayBetween, _showSounds, _playSoundOnStepIn)

protected:
    void OnCreated() override;  // overrides must call the base class
    void OnEnabled() override;
    virtual void SetData(const engine::Any& /*data*/) {}
    virtual double SpawnContent(double /*startTime*/) { return 0; }  // how long that takes
    virtual void OnHidden();
    bool IsLeaving() const { return _isLeaving; }
    // Steps in at that time: fades in, and grows to its size.
    void StepIn(double at, engine::Entity& object, engine::CanvasGroup& group);
    engine::Sequence _imageSequence;

private:
    double Animate(const std::vector<AnimatedElement>& elements, double startTime);
    void Claim() {
        if (!_isLeaving) OnClaimClicked();
    }
    bool _isLeaving = false;  // a second tap comes too late
};

}  // namespace game
