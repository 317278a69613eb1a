/*
 * Fades a popup in and grows its content when its object is enabled; Hide plays the reverse and
 * switches the object off at the end. Both first stop the running tweens and go on from the
 * present look, so either can interrupt the other.
 */
#include "game/safemode/kit/menu/SafeModePopup.h"

#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"

namespace game::safemode {
namespace {
constexpr float kSmall = 0.5f;
constexpr double kSeconds = 0.5;
}  // namespace

void SafeModePopup::OnCreated() {
    if (_closeButton) _closeButton->clicked += {this, &SafeModePopup::Hide};
}
void SafeModePopup::OnEnabled() {
    // Has to come before Show, whose tweens start from the alpha and scale they find.
    ResetUI();
    Show();
}
void SafeModePopup::OnDestroyed() { StopMoving(); }

void SafeModePopup::StopMoving() {
    if (_canvasGroup) engine::TheTweens().Kill(*_canvasGroup);
    if (_content) engine::TheTweens().Kill(*_content);
}

void SafeModePopup::ResetUI() {
    _canvasGroup->alpha = 0;
    _content->SetLocalScale(engine::Vec3(kSmall));
}

// While it closes, fingers and keys meet what is behind it again.
void SafeModePopup::SetUsable(bool on) { _canvasGroup->interactable = _canvasGroup->blocksTouches = on; }
void SafeModePopup::Show() {
    // Also stops a closing under way, which would otherwise end by switching the object off.
    StopMoving();
    SetUsable(true);
    engine::FadeTo(*_canvasGroup, 1, kSeconds).SetUnscaled();
    engine::ScaleTo(*_content, 1.0f, kSeconds).SetEase(engine::Ease::OutBack).SetUnscaled();
}

void SafeModePopup::Hide() {
    StopMoving();
    SetUsable(false);
    engine::FadeTo(*_canvasGroup, 0, kSeconds).SetUnscaled();
    engine::ScaleTo(*_content, kSmall, kSeconds)
        .SetEase(engine::Ease::InBack)
        .SetUnscaled()
        .OnComplete({*this, [this] { Owner().SetActive(false); }});
}

}  // namespace game::safemode
