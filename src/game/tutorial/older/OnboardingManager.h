#pragma once
#include <deque>

namespace engine {
class Image;
class Label;
class RectBox;
}  // namespace engine

namespace game {

// Introduces controls one at a time: all is dimmed but a hole of the control's shape, and a tooltip says what it is
// for. The game never gives it the permission to.
class OnboardingManager : public engine::Component {
public:
    using Action = std::function<void()>;
    enum TOOLTIPPOS : int { LEFT = 1, RIGHT = 2, TOP = 4, BOTTOM = 8 };
    struct Highlight {
        engine::Ref<engine::RectBox> rect;
        std::string text;
        int pos = TOP;
        float delay = 0, unmaskScale = 1, fontSize = 0;
        bool lockBackgroundTouch = false, dontNotifyHighlightCallback = false, haveExit = false;
        engine::Ref<engine::RectBox> targetTooltip = {};  // where the tooltip stands; without it, beside the hole
        Action onAppend = {}, onShow = {}, onHighlightClick = {};
    };
    enum class HomeButton : int { CosmeticShop, Mission, Battle, Discover };

    static OnboardingManager& Instance();  // lasts for the run

    bool CanShowOnboarding = false;  // without it nothing is appended
    engine::Ref<engine::Image> unmask;
    engine::Ref<engine::Entity> panel, exitBtn;
    engine::Ref<engine::RectBox> hole, tooltip;  // the first takes the taps on the control
    engine::Ref<engine::Label> tooltipText;
    float tooltipOffset = 24;

    void Append(Highlight highlight);
    void Append(Action action, float delay);
    void Introduce(HomeButton button, engine::RectBox& rect);
    void ClearAll();  // one that is shown stays
    bool IsTaskRunning() const { return !tasks_.empty(); }

    void SetMaskRaycastTarget(bool isEnabled) const;  // off: touches go through to the screen below
    void Highlight_OnClick();
    void Panel_OnClick() const;
    void ButtonExit_OnClick();

    DESCRIBED(OnboardingManager, unmask, panel, exitBtn, hole, tooltip, tooltipText, tooltipOffset, Highlight_OnClick,
              Panel_OnClick, ButtonExit_OnClick)

private:
    engine::Routine RunTasks();
    bool IsBusy() const;
    void FocusAt(const Highlight& highlight);

    std::deque<std::pair<Action, float>> tasks_;  // what is to be shown, and seconds to wait before
    engine::Started running_;
    Highlight shown_;
};

}  // namespace game
