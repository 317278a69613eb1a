/*
 * Shows and hides a bubble by scaling and fading it, started by a tap, by the first frame or by a
 * caller. Show and Hide both go through Animate, which sets _isShowing and replaces the running
 * tweens. Once the bubble is fully up, AutoHide starts the delay that leads to Hide.
 */
#include "game/ui/widgets/ToolTipUI.h"

#include "engine/base/math/Math.h"
#include "engine/files/Preferences.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"

namespace game {

void ToolTipUI::OnFirstFrame() {
    // A caller may have shown the bubble before the first frame; then it is left alone.
    if (!_toolTipObject || _isShowing) return;
    // _autoShowOnce takes precedence: with it set, _isShowWhenStart is not looked at.
    if (_autoShowOnce ? !engine::ThePreferences().Has(Preference()) : _isShowWhenStart) Show();
    else if (!_autoShowOnce) _toolTipObject->SetActive(false);
}

void ToolTipUI::OnPointerClick(const engine::PointerEvent&) {
    if (!_canTap) return;
    if (_isShowing) Hide();
    else Show();
}

void ToolTipUI::Animate(bool show) {
    _isShowing = show;
    // The pending hide goes too, or it could close a bubble that was just opened again.
    for (engine::Tween* tween : {&autoHide_, &scale_, &fade_}) tween->Kill();
    scale_ =
        engine::ScaleTo(*_toolTipObject, show ? 1.0f : 0.0f, _displayDuration).SetEase(show ? _showEase : _hideEase);
    // When showing, the fade is done first: 0.4 of the default 0.5 seconds.
    fade_ = engine::FadeTo(_toolTipObject->GetOrAdd<engine::CanvasGroup>(), show ? 1 : 0,
                           _displayDuration * (show ? 0.8f : 1));
}

void ToolTipUI::Show() {
    if (!_toolTipObject) return;
    _toolTipObject->SetActive(true);
    _toolTipObject->SetLocalScale(engine::Vec3(0));
    Animate(true);
    // Has to follow Animate, which assigns a new scale_. The delay counts from the end of the
    // growth, so by default hiding starts 2.5 seconds after Show.
    scale_.OnComplete({this, &ToolTipUI::AutoHide});
    // Any showing counts, also one by a tap, and tips with the same _autoShowId share this mark.
    engine::ThePreferences().SetInt(Preference(), 1);
    engine::ThePreferences().Save();
}

void ToolTipUI::Hide() {
    if (!_toolTipObject || !_toolTipObject->OwnActive()) return;
    if (!_isShowing && !_toolTipObject->Active()) return;
    if (_toolTipObject->Active()) {
        Animate(false);
        // The object is switched off only after it has shrunk, or the animation would not be seen.
        scale_.OnComplete([tip = _toolTipObject] { tip->SetActive(false); });
        return;
    }
    // Out of sight, perhaps on its way to being destroyed: there is nothing to animate.
    _isShowing = false;
    for (engine::Tween* tween : {&autoHide_, &scale_, &fade_}) tween->Kill();
    _toolTipObject->SetActive(false);
}

void ToolTipUI::AutoHide() {
    if (!_isAutoHide) return;
    // A repeated call starts the delay afresh instead of leaving two running.
    StopAutoHide();
    autoHide_ = engine::After(_autoHideDelay, {this, &ToolTipUI::Hide}).SetTarget(*this);
}

}  // namespace game
