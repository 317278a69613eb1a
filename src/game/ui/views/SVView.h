#pragma once
#include "engine/scene/Component.h"
#include "game/ui/views/SVTypes.h"

namespace engine {
class Button;
class CanvasGroup;
}  // namespace engine

namespace game {

class SSMotion;
class SVManager;

// A screen, popup or overlay of the view framework. SV_Root makes it from the template of its name, gives it the data
// of whoever opened it, and its manager lets it come and go:
//
//     opened    OnSet(data), Init once, OnBeforeShow, Show, OnAfterShow
//     closed    OnClose, OnBeforeHide, Hide, OnAfterHide
//
// OnEnableFS comes whenever it becomes active, the first time with its first frame.
class SVView : public engine::Component {
public:
    static constexpr float TWEEN_DURATION = 0.2f;

    // --- from data
    engine::Vec2 CanvasScalerReference{1080, 1920};  // the canvas shows at least so much while this view leads
    TweenType showEase = TweenType::EaseOut, HideEase = TweenType::EaseIn;
    std::optional<SVAnimation> svAnimation;  // in place of the manager's ways
    bool removeOnClose = false;              // made anew the next time
    bool skipTween = false;                  // it comes and goes without a motion
    bool ignoreFade = false;                 // nothing behind it is dimmed
    int transitionIndex = 0;                 // going to a lower one is going back
    bool useAinmation = false;               // it comes and goes by this motion
    engine::Ref<SSMotion> animationController;
    std::vector<engine::Ref<engine::Button>> _closeBtns;

    // --- set by the framework
    engine::Ref<SVManager> svManager;
    TypeView typeView = TypeView::SCREEN;
    engine::Any data;
    SVState ViewState = SVState::Idle;
    SVState CacheState = SVState::Idle;  // which state it was in when it last began to come or go
    bool IsStarted = false;
    bool isClosing = false;  // from OnClose, or whatever else sends it away, until it is hidden
    SVRect SavedRect;
    engine::Delegate<void()> actionBack;  // for the view's own use

    virtual bool InstantNewWhenGet() const { return false; }  // true: a new copy is made each time it opens
    virtual void OnKeyBack() {}
    virtual void OnSet(const engine::Any& /*data*/) {}
    virtual void OnEnableFS() {}
    virtual void OnHide() {}  // called last, before it is destroyed
    virtual void Init() {}
    virtual void OnClose();
    virtual engine::Routine PlayShow();
    virtual engine::Routine PlayHide();
    virtual engine::Routine OnBeforeShow();
    virtual void ForceShow();
    virtual void ForceHide();  // at once, without a motion
    virtual engine::Routine Show(SVPosition svPos);
    virtual void OnAfterShow();
    virtual void OnBeforeHide();
    virtual engine::Routine Hide(SVPosition svPos);
    virtual void OnAfterHide() {}

    void InternalInit();
    void PauseTransition();
    void StopCurrentTransition() { transition_.End(); }
    engine::Started StartRoutine(engine::Routine routine);
    void TryTweeningCanvasGroup(bool isForward);  // beside any other move, and while the game's time stands still

    DESCRIBED(SVView, CanvasScalerReference, showEase, HideEase, svAnimation, removeOnClose, skipTween, ignoreFade,
              transitionIndex, useAinmation, animationController, _closeBtns, OnClose)

protected:
    // Overrides must call the base class.
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    enum class Way : bool { In, Out };
    engine::Routine Move(SVPosition position, Way way);
    void TakeOwnPlace();
    engine::Routine CloseRoutine();
    engine::Routine NotifyPopupClosedAsync();
    float Duration() const { return svAnimation ? svAnimation->time : TWEEN_DURATION; }

    engine::Started transition_;
};

}  // namespace game
