#include "game/session/endless/UIEndlessMode.h"

#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

engine::Task<> UIEndlessMode::Show() {
    co_await engine::Seconds(0.1);
    co_await engine::NextFrame();
    PlaceOnPerfectLine();
}

void UIEndlessMode::PlaceOnPerfectLine() const {
    const engine::Canvas* canvas = engine::Canvas::Of(Owner());
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (!syncButtonObject || !canvas || !core) return;
    const engine::Vec3 line = core->cam->WorldToScreen(core->perfectLine->Position());
    const engine::Vec3 now = syncButtonObject->Position();
    syncButtonObject->SetPosition({now.x, canvas->ToWorld({line.x, line.y}).y, now.z});
}

void UIEndlessMode::UpdateTimerUI(float currentValue) {
    if (countdownText) countdownText->SetNumber(std::max(0, static_cast<int>(std::ceil(currentValue))));
}

}  // namespace game
