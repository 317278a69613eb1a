/*
 * Brings a popup's window in and out by fading, scaling or sliding. Init has to run before the
 * popup is used: it finds the rects, ties the close button, and shows or hides the window. Show
 * and Hide choose a routine by animIn and animOut, and these routines all step through Glide.
 * Close starts Hide, waits, runs the callback and ends in OnClosePopup.
 */
#include "game/safemode/vellotap/popups/PopupWindow.h"

#include "engine/draw/Screen.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "game/safemode/vellotap/popups/AppData.h"
#include "game/safemode/vellotap/popups/CanvasHelper.h"

namespace game::vellotap {
namespace {

// Evenly from one number to another, in steps of the frame.
engine::Routine Glide(float seconds, float from, float to, std::function<void(float)> put) {
    float part = 0;
    do {
        // With a frame of 0.25 and one second the parts are 0.25, 0.5, 0.75 and 1. Zero seconds
        // goes straight to the end value and avoids the division.
        part = seconds > 0 ? part + engine::TheClock().delta / seconds : 1;
        put(from + (to - from) * std::min(part, 1.0f));
        // No wait follows the last step, so a second Glide starts in the same frame.
        if (part < 1) co_await engine::NextFrame();
    } while (part < 1);
}

}  // namespace

void PopupWindow::OnCreated() {
    if (!window) window = Owner().Find("Window");
    // Fade writes its alpha here, so the group must exist before any Show or Hide.
    windowCanvasGroup = window->GetOrAdd<engine::CanvasGroup>();
    CanvasHelper::onSafeAreChange() += {this, &PopupWindow::SetFullCanvas};
}
void PopupWindow::OnDestroyed() { CanvasHelper::onSafeAreChange() -= {this, &PopupWindow::SetFullCanvas}; }

void PopupWindow::SetFullCanvas() {
    if (parentRect && rootRect) rootRect->SetSize(parentRect->Size());
}

void PopupWindow::Init() {
    rootRect = engine::RectBox::Of(Owner());
    // Taken from AppData, so the canvas must have been recorded before; without it SetFullCanvas
    // leaves the size alone.
    parentRect = AppData::Instance().canvasRect;
    SetFullCanvas();
    if (btnClose) btnClose->clicked += {this, &PopupWindow::ClosePopup};
    if (showOnLoad) Show();
    else window->SetActive(false);
}

engine::Vec3 PopupWindow::Beyond(PopupAnimation side) const {
    const AppData& app = AppData::Instance();
    const engine::Vec2 screen = engine::TheScreen().Size();
    constexpr float kFull = 16 / 9.0f;
    // Narrow means at least 16 to 9. With the FHD background, a screen of 1080 by 2340 slides 2340
    // / 1.78, about 1316, sideways, and one of 1536 by 2048 slides about 2731 up or down.
    const bool isNarrow = screen.y / screen.x >= kFull;
    const float up = haveFHDBackground && !isNarrow ? screen.x * kFull : app.ScreenHeight;
    const float across = haveFHDBackground && isNarrow ? screen.y / kFull : app.ScreenWidth;
    // An entrance and an exit on the same side share one place.
    switch (side) {
        case PopupAnimation::TOP_DOWN:
        case PopupAnimation::TOP_UP: return {0, up, 0};
        case PopupAnimation::BOTTOM_UP:
        case PopupAnimation::BOTTOM_DOWN: return {0, -up, 0};
        case PopupAnimation::LEFT_IN:
        case PopupAnimation::LEFT_OUT: return {-across, 0, 0};
        case PopupAnimation::RIGHT_IN:
        case PopupAnimation::RIGHT_OUT: return {across, 0, 0};
        default: return {0, 0, 0};
    }
}

void PopupWindow::Show() {
    switch (animIn) {
        case PopupAnimation::NONE: window->SetActive(true); break;
        case PopupAnimation::FADE_IN:
            Owner().SetLocalPosition({0, 0, 0});
            window->SetActive(true);
            Start(Fade(0, 1));
            break;
        case PopupAnimation::SCALE_IN:
            Owner().SetLocalPosition({0, 0, 0});
            // ScaleIn switches the window on itself, after setting its scale to zero.
            Start(ScaleIn());
            break;
        default: window->SetActive(true); Start(Slide(Beyond(animIn), {0, 0, 0}));
    }
    // Raised without waiting for the animation, so listeners can't take it as the end of the
    // entrance.
    OnShowed();
    _isShowing = true;
}

void PopupWindow::Hide() {
    switch (animOut) {
        case PopupAnimation::NONE: window->SetActive(false); break;
        case PopupAnimation::FADE_OUT: Start(Fade(1, 0)); break;
        case PopupAnimation::SCALE_OUT: Start(ScaleOut()); break;
        default: Start(Slide({0, 0, 0}, Beyond(animOut)));
    }
}

engine::Routine PopupWindow::Fade(float from, float to) {
    co_await Glide(animationTime, from, to, [this](float alpha) { windowCanvasGroup->alpha = alpha; });
}
engine::Routine PopupWindow::Slide(engine::Vec3 from, engine::Vec3 to) {
    // Glides a single fraction and blends the two places by it, so all axes arrive together.
    co_await Glide(animationTime, 0, 1, [=, this](float part) { window->SetLocalPosition(from + (to - from) * part); });
}
engine::Routine PopupWindow::ScaleIn() {
    const auto put = [this](float scale) { window->SetLocalScale(engine::Vec3(scale)); };
    // Comes before SetActive, or the window could show at its old scale for a moment.
    put(0);
    window->SetActive(true);
    co_await Glide(animationTime, 0, 1 + bonusScale, put);
    // With a time of 0.3 and a bonus of 0.05 it grows to 1.05 in 0.3 seconds and settles to 1 in
    // another 0.1.
    co_await Glide(animationTime / 3, 1 + bonusScale, 1, put);
}
engine::Routine PopupWindow::ScaleOut() {
    const auto put = [this](float scale) { window->SetLocalScale(engine::Vec3(scale)); };
    co_await Glide(animationTime / 3, 1, 1 + bonusScale, put);
    co_await Glide(animationTime, 1 + bonusScale, 0, put);
}

void PopupWindow::Close(engine::Delegate<void()> callback) { Start(CloseLater(std::move(callback))); }
engine::Routine PopupWindow::CloseLater(engine::Delegate<void()> callback) {
    Hide();
    // Twice the time outlasts the longest exit: ScaleOut needs four thirds of it, or 0.4 seconds
    // of the 0.6 when animationTime is 0.3.
    co_await engine::Seconds(animationTime * 2);
    // The callback comes before OnClosePopup, while the popup has not yet been told to go.
    if (callback) callback();
    OnClosePopup();
}
void PopupWindow::OnClosePopup() {
    if (destroyOnClose) engine::Destroy(Owner());
}

}  // namespace game::vellotap
