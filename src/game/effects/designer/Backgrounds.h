// Components that change or reuse a backdrop.
#pragma once
#include "game/effects/designer/Tools.h"

namespace engine {
class RawImage;
class Texture;
}  // namespace engine

namespace game {

// Shows a still, zoomed and blurred picture of a backdrop in a box of the interface.
class BackgroundZoomBlur : public engine::Component {
public:
    engine::Ref<engine::Entity> originalBackground;
    engine::Ref<engine::RawImage> newRectangle;
    float blurSize = 0.02f, zoomFactor = 1.5f;
    std::string blurShader = "Custom/ZoomBlur";
    DESCRIBED(BackgroundZoomBlur, originalBackground, newRectangle, blurSize, zoomFactor, blurShader)

private:
    void OnFirstFrame() override;
    void OnDestroyed() override;
    engine::Ref<engine::Texture> renderTexture;
};

// Shows the next of its objects on a tap or the space key.
class SwitchBackground : public TappedComponent {
public:
    Objects objectPool;
    bool TargetIsOnTop = true;
    bool ExpectAnimator = false;  // the old one leaves with its trigger "out"
    int currentIndex = 0;

    void PerformSwitch(int nextIndex);
    DESCRIBED(SwitchBackground, objectPool, TargetIsOnTop, ExpectAnimator, currentIndex, PerformSwitch)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnTap() override;
    engine::Routine Leave(int index);
};

// The same on a tap, through a copy of a template that shows both in its children "bg_before" and "bg_after".
class SwitchBackgroundWithTransition : public TappedComponent {
public:
    Objects objectPool;
    engine::Ref<engine::Entity> transitionTemplate;
    std::size_t currentObject = 0;
    DESCRIBED(SwitchBackgroundWithTransition, objectPool, transitionTemplate)

private:
    void OnTap() override;
    engine::Routine ShowLater();
};

}  // namespace game
