#pragma once
// The one theme that every player is given, some songs after the first.
#include "engine/motion/Tween.h"
#include "game/kit/container/Injected.h"
#include "game/ui/views/SVView.h"

namespace engine {
class Image;
}  // namespace engine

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

struct NewThemePopupData {
    std::string ThemeId;
    std::optional<engine::Vec2> TargetScreenPoint;  // of its card
    float HoldDuration = 0, MinimizeDuration = 0;   // seconds; 0: the usual ones
    engine::Delegate<void()> OnAnimationComplete;
};

// Shows a theme's cover, then shrinks into its card.
class NewThemeUnlockPopup : public SVView {
public:
    engine::Ref<engine::Image> _themeImageDisplay;
    engine::Ref<engine::Entity> _popupRectTransform;
    std::vector<engine::Ref<engine::Entity>> _groupHideObjs;  // gone once it shrinks

    void OnSet(const engine::Any& given) override;
    void OnAfterShow() override;
    void OnClose() override;
    void OnKeyBack() override { OnSkipButtonClicked(); }
    void OnSkipButtonClicked() { PlaySequence(true); }
    DESCRIBED(NewThemeUnlockPopup, _themeImageDisplay, _popupRectTransform, _groupHideObjs, OnSkipButtonClicked)

private:
    engine::Task<> LoadCover();
    void PlaySequence(bool playImmediately);
    void Minimize();

    NewThemePopupData gift_;
    engine::Tween _sequence;
    bool _isMinimizing = false;
};

struct ThemeUtils {
    static std::string GetMoodObjectName(std::string_view themeId);  // "NEW_DEFAULT" has "moodNewDefault"
};

}  // namespace game
