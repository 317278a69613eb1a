/*
 * Turns each ToastSignal from the bus into one animated message. OnToast clears the last toast,
 * fills in text and icon, places the box and plays a sequence that ends in Reset. A change of
 * scene leads to the same Reset, so the hidden state is defined in one place.
 */
#include "game/ui/widgets/ToastController.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBus.h"

namespace game {

void ToastController::Construct(SignalBus& bus) {
    subscriptions_.Add(bus.Subscribe<ToastSignal>({this, &ToastController::OnToast}));
}

void ToastController::OnCreated() {
    for (const MessageBusType type : {MessageBusType::OnChangeScene, MessageBusType::SetSceneType}) {
        MessageBus::Instance().Subscribe(type, {this, &ToastController::OnSceneChanged});
    }
    Reset();
}

void ToastController::Reset() {
    // Killed before the values are set, or a running sequence would write over them.
    _currentAnimationTween.Kill();
    _toastCanvasGroup->alpha = 0;
    _toastRect->Owner().SetLocalScale(engine::Vec3(0));
    _toastRect->Owner().SetActive(false);
}

engine::Vec3 ToastController::PlaceOf(const ToastSignal& toast) const {
    switch (toast.Position) {
        case ToastPosition::Top: return _positionTop->Owner().Position();
        case ToastPosition::Bottom: return _positionBottom->Owner().Position();
        case ToastPosition::Custom: return toast.CustomPositon;
        // Any other position means the centre of the parent's box.
        default: return _toastRect->Parent()->WorldCenter();
    }
}

void ToastController::OnToast(const ToastSignal& toast) {
    using engine::Ease;
    // Brings scale and alpha back to 0, so a toast that interrupts another also grows from
    // nothing.
    Reset();
    _toastText->text = toast.Message;
    _toastIcon->sprite = toast.Icon;
    // Without an icon its object is hidden, so no empty image shows.
    _toastIcon->Owner().SetActive(static_cast<bool>(toast.Icon));
    engine::Entity& object = _toastRect->Owner();
    object.SetPosition(PlaceOf(toast));
    object.SetActive(true);

    // Bound by the order of the fields in ToastControllerData; reordering them there would
    // silently swap the times.
    const auto [show, hide, linger] = _toastControlData;
    engine::Sequence sequence;
    // Each Join runs alongside the Append before it, so with the default times and no Duration in
    // the signal a toast takes 0.25 + 2 + 0.15 = 2.4 seconds.
    sequence.Append(engine::ScaleTo(object, 1.0f, show).SetEase(Ease::OutBack))
        .Join(engine::FadeTo(*_toastCanvasGroup, 1, show).SetEase(Ease::Linear))
        .Wait(toast.Duration > 0 ? toast.Duration : linger)
        .Append(engine::ScaleTo(object, 0.0f, hide).SetEase(Ease::Linear))
        .Join(engine::FadeTo(*_toastCanvasGroup, 0, hide).SetEase(Ease::Linear));
    _currentAnimationTween = sequence.SetTarget(*this).OnComplete({this, &ToastController::Reset});
}

}  // namespace game
