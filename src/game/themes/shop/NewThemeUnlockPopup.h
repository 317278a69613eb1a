#pragma once
#include "engine/motion/Tween.h"
#include "game/ui/views/SVView.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

// What NewThemeUnlockPopup shows, and where it flies.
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

}  // namespace game
