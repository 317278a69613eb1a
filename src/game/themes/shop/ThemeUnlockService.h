#pragma once
#include "game/kit/container/Injected.h"

namespace game {

class SignalBus;
class ThemeShop;
struct ThemeUnlockRequestSignal;

// Chooses the gift, brings its card to the middle of the shop and opens the popup that flies into it.
class ThemeUnlockService : public engine::Component, public Injected<ThemeUnlockService> {
public:
    static constexpr const char* PopupShownKey = "NewThemePopupShown";

    enum class ResolveReason : int {
        RemoteDefault = 0,
        ForcedSpecial = 1,
        RandomLockedFallback = 2,
        NoLockedTheme = 3
    };
    struct ResolveResult {
        std::string ThemeId;
        ResolveReason Reason;
    };

    void Construct(ThemeShop* themeShop, SignalBus* signalBus);
    static ResolveResult ResolveGiftTheme(const std::string& configured);
    static std::optional<std::string> DueGift();  // with nothing left to give, the gift is given up for good
    DESCRIBED(ThemeUnlockService)

private:
    void OnCreated() override;
    void OnThemeUnlockRequested(const ThemeUnlockRequestSignal& signal);
    engine::Task<> ShowPopupAsync(std::string themeId);
    engine::Task<> ScrollThemeToCenterAsync(std::string themeId);
    void OnPopupAnimationComplete(const std::string& themeId) const;

    engine::Ref<ThemeShop> _themeShop;
    SignalBus* _signalBus = nullptr;
    engine::Task<> showing_;
};

}  // namespace game
