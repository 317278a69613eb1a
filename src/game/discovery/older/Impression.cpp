#include "game/discovery/older/Impression.h"

#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectBox.h"
#include "game/player/GlobalService.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using namespace engine;

bool Impression::IsVisible() const {
    const SV_Root* views = SV_Root::Known();
    if (views && (hiddenByPopups ? views->currentPopupView : views->currentScreenView)) return false;
    if (!hiddenByPopups && GlobalService::Instance().isInRewardScreen) return false;
    const Canvas* canvas = Owner().GetAbove<Canvas>();
    if (!canvas) return false;
    const Rect screen = RectBox::Need(canvas->Owner()).WorldArea();
    const Rect band{screen.x, screen.y + screen.height * 0.1f, screen.width, screen.height * 0.8f};
    return band.Contains(Vec2(RectBox::Need(Owner()).WorldCenter()));
}

void Impression::OnFixedStep() {
    constexpr float kSeconds = 2;
    const float before = std::exchange(visibleFor_, IsVisible() ? visibleFor_ + TheClock().fixedStep : 0);
    if (before < kSeconds && visibleFor_ >= kSeconds) seen();
}

}  // namespace game
