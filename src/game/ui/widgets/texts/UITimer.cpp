#include "game/ui/widgets/texts/UITimer.h"

#include "engine/ui/Label.h"

namespace game {

void UITimer::Init(float time, bool run) {
    timer = countdownTime = time;
    shouldStart = false;
    Show();
    if (run) Run();
}

void UITimer::Run() {
    shouldStart = true;
    timer = countdownTime;
    OnStart();
}

void UITimer::OnFrame() {
    if (!shouldStart) return;
    timer = std::max(timer - engine::TheClock().delta, 0.0f);
    Show();
    if (timer > 0) return;
    shouldStart = false;
    OnComplete();
}

void UITimer::Show() const {
    if (countText) countText->text = std::to_string(static_cast<int>(std::ceil(timer))) + "s";
}

}  // namespace game
