/*
 * Steps the render scale down when frames take too long and up when there is time to spare.
 * OnCreated must run first, as it sizes the ring of frame times that OnFrame writes to. Each frame
 * adds its time, and once the cooldown is over the average is held against two limits.
 */
#include "game/kit/media/MobileDynamicResolution.h"

#include "engine/base/math/Numbers.h"
#include "engine/base/text/Format.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Screen.h"
#include "engine/host/App.h"
#include "engine/host/Device.h"
#include "engine/time/BusyTime.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"

namespace game {
namespace {

float Allowed(float scale) { return std::clamp(scale, 0.1f, 1.0f); }
// The lower bound of 1 avoids dividing by zero when a margin is as large as the target.
float FrameTimeAt(int rate) { return 1.0f / static_cast<float>(std::max(1, rate)); }

}  // namespace

void MobileDynamicResolution::OnCreated() {
    if (_useNativeRefreshRate) _targetFPS = std::clamp(engine::TheDevice().refreshRate, 30, 120);
    engine::TheApp().frameRate = _targetFPS;
    const engine::Vec2 least = engine::Vec2(_minRawWidth, _minRawHeight) / engine::TheScreen().Size();
    _maxScale = Allowed(_maxScale);
    // The strictest lower limit wins: a least width of 720 on a screen 1440 wide demands 0.5, even
    // if _minScale is 0.3.
    _minScale = Allowed(std::max({_minScale, least.x, least.y}));
    // Zero marks a slot not yet filled. There must be at least one slot, or the modulo in
    // UpdateDynamicResolution would divide by zero.
    _frameTimes.assign(static_cast<std::size_t>(std::max(1, _frameSampleCount)), 0);
    ApplyScale(_currentScale);
    if (_debugRoot) _debugRoot->SetActive(_showDebug);
    if (_debugText) _debugText->SetEnabled(_showDebug);
}

void MobileDynamicResolution::OnFrame() {
    UpdateDynamicResolution();
    if (_showDebug && _debugText) UpdateDebugUI();
}

// Sets the drawing's scale and _currentScale together, so that they agree.
void MobileDynamicResolution::ApplyScale(float scale) {
    engine::TheDrawing().renderScale = _currentScale = Allowed(scale);
}

void MobileDynamicResolution::UpdateDynamicResolution() {
    const engine::Clock& clock = engine::TheClock();
    _frameTimes[_frameIndex] = clock.unscaledDelta;
    _frameIndex = (_frameIndex + 1) % _frameTimes.size();
    // Comes after the time is stored, so that measuring goes on during the cooldown.
    if (clock.unscaledTime - _lastScaleChangeTime < _cooldown) return;
    const float average = GetAverageFrameTime();
    float scale = _currentScale;
    // With a target of 60 and margins of 10 down and 5 up, an average above 1/50 s lowers the
    // scale and one below 1/55 s raises it. In between it rests, which prevents constant
    // switching.
    if (average > FrameTimeAt(_targetFPS - _fpsScaleDownMargin)) scale = std::max(_minScale, scale - _scaleStep);
    else if (average < FrameTimeAt(_targetFPS - _fpsScaleUpMargin)) scale = std::min(_maxScale, scale + _scaleStep);
    // At a limit the scale stays the same, and the cooldown is not started again.
    if (engine::NearlyEqual(scale, _currentScale)) return;
    ApplyScale(scale);
    _lastScaleChangeTime = clock.unscaledTime;
}

// Empty slots are left out: 0.016 and 0.020 in a ring of 30 average 0.018. If no slot is filled,
// the target's own frame time is returned.
float MobileDynamicResolution::GetAverageFrameTime() const {
    float sum = 0, count = 0;
    for (const float time : _frameTimes) {
        sum += time;
        if (time > 0) ++count;
    }
    return count > 0 ? sum / count : FrameTimeAt(_targetFPS);
}

void MobileDynamicResolution::UpdateDebugUI() {
    // The difference from the previous call's reading gives the busy time since then.
    const double busy = engine::BusyMilliseconds(), before = std::exchange(busyBefore_, busy);
    const engine::Screen& screen = engine::TheScreen();
    const engine::Vec2 scaled = screen.Size() * _currentScale;
    _debugText->text = engine::Format(
        "Native: {0}x{1}\nScaled: {2}x{3}\nScale: {4:F2}\nFPS: {5:F1}\nTarget: {6}\n"
        "ScaleUp: {7}\nScaleDown: {8}\nCPU: {9:F2} ms",
        screen.width, screen.height, engine::RoundToInt(scaled.x), engine::RoundToInt(scaled.y), _currentScale,
        1 / engine::TheClock().unscaledDelta, _targetFPS, _targetFPS - _fpsScaleUpMargin,
        _targetFPS - _fpsScaleDownMargin, busy - before);
}

}  // namespace game
