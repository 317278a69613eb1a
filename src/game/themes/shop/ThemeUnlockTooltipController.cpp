#include "game/themes/shop/ThemeUnlockTooltipController.h"

#include "engine/ui/RectBox.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/themes/shop/ThemeShopItem.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {

void ThemeUnlockTooltipController::Construct(ThemeShop* themeShop, SignalBus* signalBus) {
    _themeShop = themeShop;
    _signalBus = signalBus;
}

void ThemeUnlockTooltipController::OnEnabled() {
    if (!_signalBus) return;
    Listen<ThemeUnlockCompletedSignal>(_signalBus, {this, &ThemeUnlockTooltipController::OnUnlockCompleted});
    if (_themeShop) Listen(*_themeShop, _themeShop->OnThemeLoaded, {this, &ThemeUnlockTooltipController::HideTooltip});
}

void ThemeUnlockTooltipController::OnDisabled() {
    HideTooltip();
    StopListening();
}

void ThemeUnlockTooltipController::HideTooltip() {
    EndRoutines();
    SetActiveIfNotNull(_tooltipInstance, false);
}

void ThemeUnlockTooltipController::OnUnlockCompleted(const ThemeUnlockCompletedSignal& signal) {
    HideTooltip();
    if (_themeShop && !signal.ThemeId.empty()) Start(Celebrate(signal.ThemeId));
}

engine::Routine ThemeUnlockTooltipController::Celebrate(std::string themeId) {
    for (int tries = 1; tries < 8 && !_themeShop->ShownCard(themeId); ++tries) co_await engine::NextFrame();
    ThemeShopItem* const card = _themeShop->ShownCard(themeId);
    if (!card) co_return;
    card->PlayRewardPulse(1.12f, 0.16f, 0.14f);
    if (!_tooltipInstance) co_return;
    const engine::Rect area = engine::RectBox::Need(card->Owner()).WorldArea();
    const engine::RectBox& tooltip = engine::RectBox::Need(*_tooltipInstance);
    const engine::Vec2 top = _tooltipInstance->Parent()->ToLocal({area.Center().x, area.Top(), 0});
    _tooltipInstance->SetLocalPosition(
        {top + engine::Vec2(0, tooltip.Height() * tooltip.Pivot().y) + _tooltipPositionOffset, 0});
    _tooltipInstance->SetActive(true);
    co_await engine::Seconds(2);
    _tooltipInstance->SetActive(false);
}

}  // namespace game
