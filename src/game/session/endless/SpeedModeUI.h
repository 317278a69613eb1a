#pragma once
#include "game/session/endless/UIEndlessMode.h"

namespace game {

// Looks like the start tile; a ring around it runs out.
class SpeedModeUI : public UIEndlessMode {
public:
    engine::Ref<engine::Image> tileImg, timerImg;
    engine::Ref<engine::Entity> outroObject, bannerObject;

    engine::Task<> Show() override;
    void Close() override;
    void UpdateTimerUI(float currentValue) override;

    DESCRIBED(SpeedModeUI, tileImg, timerImg, outroObject, bannerObject)

private:
    void OnEnabled() override;
    engine::Routine Leave();
};

}  // namespace game
