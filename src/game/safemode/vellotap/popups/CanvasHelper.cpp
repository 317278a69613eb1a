/*
 * Fits panels between the safe top of the screen and a banner, and polls the screen for changes.
 * All helpers share one Watch, which holds the events, the last known values and the list of
 * living helpers. The front helper does the polling, and a new safe area is then applied by every
 * helper in the list. AppData supplies the canvas, the banner and the pretended notch, so panels
 * stay as they are until its canvasRect is set.
 */
#include "game/safemode/vellotap/popups/CanvasHelper.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/draw/Screen.h"
#include "engine/host/Device.h"
#include "engine/time/Clock.h"
#include "game/safemode/vellotap/popups/AppData.h"

namespace game::vellotap {

// State common to all helpers, kept once per run.
struct CanvasHelper::Watch {
    engine::Event<> onOrientationChange, onResolutionChange, onSafeAreChange;
    bool isLandscape = false, isBegun = false;
    std::vector<engine::Ref<CanvasHelper>> helpers;
    engine::Orientation lastOrientation = engine::Orientation::Portrait;
    engine::Vec2 lastResolution{0};
    engine::Rect lastSafeArea;
};
CanvasHelper::Watch& CanvasHelper::TheWatch() {
    static engine::PerRun<Watch> watch;
    return *watch;
}
engine::Event<>& CanvasHelper::onOrientationChange() { return TheWatch().onOrientationChange; }
engine::Event<>& CanvasHelper::onResolutionChange() { return TheWatch().onResolutionChange; }
engine::Event<>& CanvasHelper::onSafeAreChange() { return TheWatch().onSafeAreChange; }
bool CanvasHelper::isLandscape() { return TheWatch().isLandscape; }

// Helpers stand in the order of their creation; when the front one is destroyed, the next takes
// over the polling in OnFrame.
void CanvasHelper::OnCreated() { TheWatch().helpers.emplace_back(this); }
void CanvasHelper::OnDestroyed() { std::erase(TheWatch().helpers, engine::Ref<CanvasHelper>(this)); }

void CanvasHelper::OnFirstFrame() {
    AppData& app = AppData::Instance();
    if (app.canvasRect) app.ScreenHeight = app.canvasRect->Height();
    // Only the first helper to get here takes the starting values. A later one would overwrite
    // them and could hide a change not yet noticed.
    if (Watch& watch = TheWatch(); !std::exchange(watch.isBegun, true)) {
        watch.lastOrientation = engine::TheDevice().orientation;
        watch.lastResolution = engine::TheScreen().Size();
        watch.lastSafeArea = engine::TheScreen().safeArea;
    }
    ApplySafeArea();
}

void CanvasHelper::OnFrame() {
    Watch& watch = TheWatch();
    // One poller is enough, and more would check the same shared values again.
    if (watch.helpers.front() != this) return;
    _checkTimer += engine::TheClock().delta;
    // The screen is looked at about twice a second, not in every frame.
    if (_checkTimer < 0.5f) return;
    _checkTimer = 0;
    // OrientationChanged also stores the new size, so a turn of the device doesn't raise the
    // resolution event as well.
    if (engine::TheDevice().orientation != watch.lastOrientation) OrientationChanged();
    else if (engine::TheScreen().Size() != watch.lastResolution) ResolutionChanged();
    if (const engine::Rect area = GetSafeArea(); !(area == watch.lastSafeArea)) SafeAreaChanged(area);
}

void CanvasHelper::OrientationChanged() {
    Watch& watch = TheWatch();
    const engine::Orientation now = engine::TheDevice().orientation;
    engine::Log(fmt::format("Orientation changed from {} to {} at {}", engine::KeyToText(watch.lastOrientation),
                            engine::KeyToText(now), engine::TheClock().time));
    watch.lastOrientation = now;
    watch.lastResolution = engine::TheScreen().Size();
    // Set before the event is raised, so that listeners asking isLandscape get the new answer.
    watch.isLandscape = now == engine::Orientation::Landscape;
    watch.onOrientationChange();
}
void CanvasHelper::ResolutionChanged() {
    Watch& watch = TheWatch();
    const engine::Vec2 now = engine::TheScreen().Size(), before = std::exchange(watch.lastResolution, now);
    if (now == before) return;
    engine::Log(fmt::format("Resolution changed from ({}, {}) to ({}, {}) at {}", before.x, before.y, now.x, now.y,
                            engine::TheClock().time));
    // Judged by the size here: 1920 by 1080 is landscape, and a square is not.
    watch.isLandscape = now.x > now.y;
    watch.onResolutionChange();
}
void CanvasHelper::SafeAreaChanged(const engine::Rect& safeArea) {
    TheWatch().lastSafeArea = safeArea;
    // Walks a copy, so the loop doesn't depend on the shared list staying unchanged.
    for (const engine::Ref<CanvasHelper>& helper : std::vector(TheWatch().helpers)) helper->ApplySafeArea();
}
void CanvasHelper::ForceChangeSafeArea() {
    for (const engine::Ref<CanvasHelper>& helper : std::vector(TheWatch().helpers)) helper->ApplySafeArea();
    onSafeAreChange()();
}

engine::Vec2 CanvasHelper::GetCanvasSize() {
    const AppData& app = AppData::Instance();
    return app.canvasRect ? app.canvasRect->Size() : engine::TheScreen().Size();
}
engine::Rect CanvasHelper::GetSafeAreaEditor() {
    const engine::Vec2 size = GetCanvasSize();
    constexpr float kNotch = 0.05f;
    if (!AppData::Instance().isActiveSimulatedNotch) return {0, 0, size.x, size.y};
    // The pretended notch takes a twentieth of the height: a canvas of 1080 by 1920 gives y 96 and
    // height 1824.
    return {0, kNotch * size.y, size.x, (1 - kNotch) * size.y};
}
engine::Rect CanvasHelper::GetSafeArea() {
    return AppData::Instance().isActiveSimulatedNotch ? GetSafeAreaEditor() : engine::TheScreen().safeArea;
}

void CanvasHelper::ApplySafeArea() {
    const AppData& app = AppData::Instance();
    if (safeAreaTransforms.empty() || !app.canvasRect) return;
    const engine::Rect safe = GetSafeArea();
    const engine::Vec2 canvas = GetCanvasSize();
    // A safe area that starts at zero tells no top, so its height is scaled to the canvas width
    // and the rest of the canvas is the top. A safe area of 1080 by 2300 on a canvas of 1080 by
    // 2400 leaves 100; a negative rest becomes 0.
    const float top = safe.y != 0 ? safe.y : std::max(canvas.y - safe.height * canvas.x / safe.width, 0.0f);
    const float bottom = app.isShowBanner ? app.bannerHeight : 0;
    // Panels that no longer exist must go before the loop below uses them.
    std::erase_if(safeAreaTransforms, [](const auto& panel) { return !panel; });
    // The upper offset is negative because it points inwards: a top of 96 and a banner of 150 give
    // 150 and -96.
    for (const engine::Ref<engine::RectBox>& panel : safeAreaTransforms) panel->SetOffsets({0, bottom}, {0, -top});
}

}  // namespace game::vellotap
