#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace game {

class SignalBus;
class ThemeShop;
struct ThemeUnlockCompletedSignal;

// Lets the gift's card pulse, and points at it for a moment.
class ThemeUnlockTooltipController : public Listener, public Injected<ThemeUnlockTooltipController> {
public:
    engine::Ref<engine::Entity> _tooltipInstance;
    engine::Vec2 _tooltipPositionOffset{150, 0};

    void Construct(ThemeShop* themeShop, SignalBus* signalBus);
    void HideTooltip();
    DESCRIBED(ThemeUnlockTooltipController, _tooltipInstance, _tooltipPositionOffset, HideTooltip)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUnlockCompleted(const ThemeUnlockCompletedSignal& signal);
    engine::Routine Celebrate(std::string themeId);

    engine::Ref<ThemeShop> _themeShop;
    SignalBus* _signalBus = nullptr;
};

}  // namespace game
