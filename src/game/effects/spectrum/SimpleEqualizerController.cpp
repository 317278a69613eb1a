/*
 * A tap is turned into a set of timed bounces around the nearest bar. TriggerVFX works out heights
 * and delays, Plan queues them in pending_, and OnFrame starts those that are due and fades the
 * whole row. Tile hits and background taps near the perfect line both lead there. Bars are built
 * once in OnCreated, and bars_ keeps their order from left to right, which BarAt relies on.
 */
#include "game/effects/spectrum/SimpleEqualizerController.h"

#include "engine/base/math/Numbers.h"
#include "engine/motion/Curve.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/effects/camera/DeviceIdentifier.h"
#include "game/effects/spectrum/BarVisual.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/ui/TovHelpers.h"

namespace game {

// Copies the wave settings first, then tells whether the row should exist at all; OnCreated
// deactivates the owner on false.
bool SimpleEqualizerController::TakeFeature() {
    const auto& feature = Singleton::FeatureConfig().TapBarVisualizer;
    const TapBarVisualizerConfig& config = feature.Config();
    _isWaveEffect = config.IsWave;
    _waveRange = config.WaveRange;
    _maxHeight = config.WaveMaxHeight;
    _minHeight = config.WaveMinHeight;
    idleAlpha_ = config.IdleOpacity;
    return feature.IsEnabled() && config.EnableBottomBar;
}

void SimpleEqualizerController::OnCreated() {
    if (_followsFeature && !TakeFeature()) return Owner().SetActive(false);
    // Has to come before the bars are placed, since HalfWidth and BarAt both count with the
    // doubled number.
    if (DeviceIdentifier::IsTablet()) _numberOfBars *= 2;
    if (!_barPrefab) return;
    for (engine::Entity* child : Owner().Children()) engine::Destroy(*child);
    for (int i = 0; i < _numberOfBars; ++i) {
        engine::Entity& object = engine::Copy(*_barPrefab, &Owner());
        // Centres the row on its owner: 30 bars at spacing 1 run from -14.5 to 14.5.
        object.SetLocalPosition({_barSpacing * static_cast<float>(i) - HalfWidth(), 0, 0});
        // Alpha 0 matches the initial alpha_, so the row starts hidden and OnFrame fades it in
        // from there.
        if (auto* bar = object.Get<BarVisual>()) bars_.emplace_back(bar)->SetContainerAlpha(0);
    }
}

void SimpleEqualizerController::OnEnabled() {
    Listen<PerfectLineSnapSignal>(_signalBus, {*this, [this](const PerfectLineSnapSignal&) { AlignToPerfectLine(); }});
    GamePlayCore* core = engine::TheWorld().FindAny<GamePlayCore>();
    if (!core) return;
    Listen(*core, core->OnTileHit_PointerDown,
           {*this, [this](TileBase&, engine::Vec3 position) { TriggerVFX(position); }});
    Listen(*core, core->OnGameSetUp, {this, &SimpleEqualizerController::AlignToPerfectLine});
    Listen(*core, core->OnBackgroundTapped, {this, &SimpleEqualizerController::OnBackgroundTapped});
}

void SimpleEqualizerController::AlignToPerfectLine() {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (core && core->perfectLine)
        TovHelpers::SetY(Owner(), core->perfectLine->Position().y + _yOffsetFromPerfectLine * core->tileSizeY);
}

void SimpleEqualizerController::OnBackgroundTapped(engine::Vec3 position) {
    const GamePlayCore& core = GamePlayCore::Instance();
    // The distance counts both above and below the line: tiles 2 units high and a multiplier of
    // 1.5 accept taps up to 3 units away.
    if (std::abs(position.y - core.perfectLine->Position().y) <= core.tileSizeY * _tapAreaMultiplier)
        TriggerVFX(position);
}

int SimpleEqualizerController::BarAt(engine::Vec3 position) const {
    // Undoes the placement: a local x of 3.2 gives 17.7 and so bar 18, which stands at 3.5.
    const int nearest = engine::RoundToInt((Owner().ToLocal(position).x + HalfWidth()) / _barSpacing);
    // Taps beyond the ends go to the outermost bar. There must be at least one bar, or the upper
    // bound falls below the lower; TriggerVFX checks this first.
    return std::clamp(nearest, 0, static_cast<int>(bars_.size()) - 1);
}

void SimpleEqualizerController::TriggerVFX(engine::Vec3 hitWorldPos) {
    if (bars_.empty()) return;
    sinceTap_ = 0;
    engine::Random& chance = EffectChance();
    const int centre = BarAt(hitWorldPos), range = _isWaveEffect ? _waveRange : _spreadRange;
    const float steepness = _isWaveEffect ? _waveHeightFalloff + 1 : _falloffFactor;
    // A wave uses the height as computed, while a spread draws one at random for each bar.
    const auto heightUpTo = [&](float most) { return _isWaveEffect ? most : chance.Float(_minHeight, most); };
    Plan(centre, 0, heightUpTo(_maxHeight));
    for (int away = 1; away <= range; ++away) {
        const auto steps = static_cast<float>(away);
        const float delay = _isWaveEffect ? _waveDelayStep * steps : chance.Float(0, _maxRandomDelay);
        // Height falls with distance. In a default wave, 5 steps of 10 times steepness 1.2 gives
        // 0.6, so a height of 1.3 after 0.25 s; from 9 steps on it stays at _minHeight. A range of
        // 0 skips the loop and its division.
        const float most = engine::Mix(_maxHeight, _minHeight, Clamp01(steps / static_cast<float>(range) * steepness));
        for (const int bar : {centre - away, centre + away}) Plan(bar, delay, heightUpTo(most));
    }
}

void SimpleEqualizerController::Plan(int bar, float delay, float height) {
    // Drops positions past either end, so a tap near the edge makes a one-sided wave.
    if (IsIndexOf(bar, bars_)) pending_.push_back({engine::TheClock().time + delay, bar, height});
}

void SimpleEqualizerController::OnFrame() {
    const engine::Clock& clock = engine::TheClock();
    // The predicate also starts the bounce, which works because std::erase_if asks once for each
    // entry. Bounces of earlier taps stay queued beside new ones.
    std::erase_if(pending_, [&](const Bounce& bounce) {
        if (bounce.due <= clock.time) bars_[static_cast<std::size_t>(bounce.bar)]->TriggerBounce(bounce.height);
        return bounce.due <= clock.time;
    });
    sinceTap_ += clock.delta;
    // sinceTap_ starts far above the idle time, so the row goes to its idle opacity until the
    // first tap.
    const float target = sinceTap_ >= _idleTimeBeforeFade ? idleAlpha_ : 1;
    if (alpha_ == target) return;
    alpha_ = engine::MoveTowards(alpha_, target, _fadeSpeed * clock.delta);
    for (const auto& bar : bars_) bar->SetContainerAlpha(alpha_);
}

}  // namespace game
