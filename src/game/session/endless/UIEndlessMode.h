#pragma once
#include "game/session/endless/IUIEndlessMode.h"

namespace engine {
class Label;
}

namespace game {

// The plain question, with the seconds as a number.
class UIEndlessMode : public IUIEndlessMode {
public:
    engine::Ref<engine::Label> countdownText;

    engine::Task<> Show() override;
    void Close() override { Owner().SetActive(false); }
    void UpdateTimerUI(float currentValue) override;

    DESCRIBED(UIEndlessMode, countdownText)
};

}  // namespace game
