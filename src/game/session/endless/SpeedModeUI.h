#pragma once
#include "game/session/endless/IUIEndlessMode.h"

namespace engine {
class Image;
}

namespace game {

class VisualState;

// Looks like the theme's start tile, whose light runs out.
class SpeedModeUI : public IUIEndlessMode {
public:
    engine::Ref<engine::Image> tileImg, timerImg;
    engine::Ref<engine::Entity> outroObject, bannerObject;
    engine::Ref<VisualState> visualStateCrown;  // its states are called like the difficulties

    engine::Task<> Show() override;
    void Close() override;
    void UpdateTimerUI(float currentValue) override;

    DESCRIBED(SpeedModeUI, tileImg, timerImg, outroObject, bannerObject, visualStateCrown)

private:
    void OnEnabled() override;
    void ShowQuestion(bool isShown) const;
    engine::Routine Leave();
};

}  // namespace game
