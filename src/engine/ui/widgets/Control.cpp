#include "engine/ui/widgets/Control.h"

#include "engine/draw/Sprite.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/Style.h"

namespace engine {

void Control::OnEnabled() { RectBox::On(Owner()).parts.control = this; }
void Control::OnDisabled() {
    RectBox* box = RectBox::Of(Owner());
    if (box && box->parts.control == this) box->parts.control = nullptr;
    pressed_ = false;
    if (std::exchange(gaveWay_, false)) {
        moving_.Kill();
        Owner().SetLocalScale(rest_);
    }
}

bool Control::Usable() const { return Active() && interactable_ && CanvasGroup::AllowsUse(Owner()); }

float Control::Alpha() const {
    if (interactable_) return 1;
    return disabledAlpha < 0 ? TheStyle().Move("disabled").alpha : disabledAlpha;
}
Sprite* Control::Shown() const {
    if (!interactable_) return disabledSprite.Get();
    return pressed_ ? pressedSprite.Get() : nullptr;
}

void Control::OnPointerDown(const PointerEvent&) {
    if (!Usable()) return;
    pressed_ = true;
    if (givesWay) GiveWay(true);
}
void Control::OnPointerUp(const PointerEvent&) {
    if (!std::exchange(pressed_, false)) return;
    if (gaveWay_) GiveWay(false);
}
void Control::GiveWay(bool down) {
    if (down && !gaveWay_) rest_ = Owner().LocalScale();
    gaveWay_ = true;
    const StyleMove& move = TheStyle().Move(down ? "press" : "release");
    moving_.Kill();
    moving_ = ScaleTo(Owner(), down ? rest_ * move.scale : rest_, move.seconds).SetEase(move.ease).SetUnscaled();
    if (!down) moving_.OnComplete({*this, [this] { gaveWay_ = false; }});
}

}  // namespace engine
