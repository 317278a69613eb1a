#pragma once
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/vellotap/popups/AssetBase.h"

namespace game::vellotap {

// How a popup comes (to RIGHT_IN) and goes (from FADE_OUT).
enum class PopupAnimation : int {
    NONE,
    FADE_IN,
    SCALE_IN,
    TOP_DOWN,
    BOTTOM_UP,
    LEFT_IN,
    RIGHT_IN,
    FADE_OUT,
    SCALE_OUT,
    TOP_UP,
    BOTTOM_DOWN,
    RIGHT_OUT,
    LEFT_OUT
};
DESCRIBED_ENUM(PopupAnimation, NONE, FADE_IN, SCALE_IN, TOP_DOWN, BOTTOM_UP, LEFT_IN, RIGHT_IN, FADE_OUT, SCALE_OUT,
               TOP_UP, BOTTOM_DOWN, RIGHT_OUT, LEFT_OUT)

// What all popups of this game do: they come, they go, and their window is the child "Window".
class PopupWindow : public AssetBase {
public:
    engine::Ref<engine::Entity> window;
    engine::Ref<engine::RectBox> rootRect, parentRect;
    bool haveInstance = true;        // the first one of its kind can be found by that
    bool showOnLoad = false;         // otherwise it waits for Show
    bool destroyOnClose = true;      // otherwise it can be shown again
    bool haveFHDBackground = false;  // it slides as far as a picture of 16 to 9 is long
    PopupAnimation animIn = PopupAnimation::SCALE_IN, animOut = PopupAnimation::SCALE_OUT;
    float animationTime = 0;
    float bonusScale = 0.05f;  // how far it swings beyond its size
    engine::Ref<engine::CanvasGroup> windowCanvasGroup;
    engine::Ref<engine::Button> btnClose;
    engine::Event<> OnShowed;

    virtual void SetFullCanvas();
    virtual void Init();  // called by UISupport when it has made the popup
    virtual void Show();
    virtual void Hide();
    virtual void Close(engine::Delegate<void()> callback = {});
    virtual void OnClosePopup();
    void ClosePopup() { Close(); }
    bool IsShowing() const { return _isShowing; }  // stays true after it has closed
    DESCRIBED(PopupWindow, window, haveInstance, showOnLoad, destroyOnClose, haveFHDBackground, animIn, animOut,
              animationTime, bonusScale, btnClose, OnShowed, Show, Hide, ClosePopup)

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    engine::Vec3 Beyond(PopupAnimation side) const;  // where the window is off the screen
    engine::Routine Fade(float from, float to);
    engine::Routine Slide(engine::Vec3 from, engine::Vec3 to);
    engine::Routine ScaleIn();
    engine::Routine ScaleOut();
    engine::Routine CloseLater(engine::Delegate<void()> callback);
    bool _isShowing = false;
};

}  // namespace game::vellotap
