#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/kit/container/Construction.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
class RectBox;
}  // namespace engine

namespace game {

class SignalBus;
struct Message;
struct ToastSignal;

struct ToastControllerData {
    float ShowAnimationDuration = 0.25f, HideAnimationDuration = 0.15f, LingerDuration = 2;
    DESCRIBED(ToastControllerData, ShowAnimationDuration, HideAnimationDuration, LingerDuration)
};

// Shows the short messages that anybody sends as a ToastSignal: one at a time, the newest in place of the last, and
// none beyond a change of scene.
class ToastController : public engine::Component, public Injected<ToastController> {
public:
    ToastControllerData _toastControlData;
    engine::Ref<engine::RectBox> _toastRect, _positionTop, _positionBottom;
    engine::Ref<engine::Label> _toastText;
    engine::Ref<engine::Image> _toastIcon;
    engine::Ref<engine::CanvasGroup> _toastCanvasGroup;

    void Construct(SignalBus& bus);
    DESCRIBED(ToastController, _toastControlData, _toastRect, _positionTop, _positionBottom, _toastText, _toastIcon,
              _toastCanvasGroup)

private:
    void OnCreated() override;
    void OnDestroyed() override { subscriptions_.Dispose(); }
    void OnToast(const ToastSignal& toast);
    void OnSceneChanged(const Message&) { Reset(); }
    void Reset();
    engine::Vec3 PlaceOf(const ToastSignal& toast) const;

    SubscriptionBag subscriptions_;
    engine::Tween _currentAnimationTween;
};

}  // namespace game
