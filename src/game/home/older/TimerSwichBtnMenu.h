#pragma once

namespace game {

// A short lock against double taps.
class TimerSwichBtnMenu : public engine::Component {
public:
    float deltaTime = 0.25f;

    bool StartTimer();  // false while it is locked
    DESCRIBED(TimerSwichBtnMenu, deltaTime)

private:
    void OnFrame() override;
    float timelc = 0;
    bool timerState = false;
};

}  // namespace game
