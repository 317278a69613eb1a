#include "game/home/older/TimerSwichBtnMenu.h"

namespace game {

bool TimerSwichBtnMenu::StartTimer() {
    if (timelc != 0 && timelc < deltaTime) return false;
    timelc = 0;
    return timerState = true;
}

void TimerSwichBtnMenu::OnFrame() {
    if (!timerState) return;
    timelc += engine::TheClock().smoothDelta;
    if (timelc < deltaTime) return;
    timelc = 0;
    timerState = false;
}

}  // namespace game
