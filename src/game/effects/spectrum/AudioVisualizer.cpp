/*
 * Turns the playing song's spectrum into bars that grow and change colour, with the streak of
 * perfect hits choosing the colours. The manager writes LoudnessValues each frame; the bar
 * instances read them in the late frame, one value per bar, and ease towards them. The threshold
 * component maps the streak to a level and hands the matching gradient to its instances. Two
 * layout helpers stand apart from this flow: one places objects at the edges of the camera's view,
 * the other builds a column of sprites.
 */
#include "game/effects/spectrum/AudioVisualizer.h"

#include <fmt/format.h>

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "engine/time/Clock.h"
#include "engine/ui/Graphic.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/inventory/Counter.h"
#include "game/ui/TovHelpers.h"

namespace game {

void AudioVisualizerManager::Init() {
    const auto& feature = Singleton::FeatureConfig().AudioVisualizer;
    if (!feature.IsEnabled()) return Owner().SetActive(false);
    _audioSamples.assign(static_cast<std::size_t>(_sampleSize), 0);
    LoudnessValues = _audioSamples;
    Show(_bottom, feature.Config().Mode == AudioVisualizerMode::Bottom);
    Show(_slideWay, feature.Config().Mode == AudioVisualizerMode::SlideWay);
}

// The source is asked for anew: which one plays the song is decided when that is loaded.
void AudioVisualizerManager::OnFrame() {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (core && core->source && core->source->Playing()) {
        core->source->ReadSpectrum(_audioSamples);
        CalculateLoudnessValues();
    } else {
        // Silence is written out so that the bars sink back instead of holding the last loudness.
        std::ranges::fill(LoudnessValues, 0.0f);
    }
}

void AudioVisualizerManager::CalculateLoudnessValues() {
    const auto bins = static_cast<float>(_sampleSize);
    const int start = static_cast<int>(_spectrumStartCutoff * bins);
    // With 512 samples and both cutoffs at 0.25, start is 128 and range is 384 - 128 = 256. Value
    // 256 is then half way along and reads bin 128 + 128 = 256.
    const int range = static_cast<int>((1 - _spectrumEndCutoff) * bins) - start;
    if (range < 1) return;
    for (std::size_t i = 0; i < LoudnessValues.size(); ++i) {
        const float part = static_cast<float>(i) / bins;
        const int bin = start + static_cast<int>(part * static_cast<float>(range));
        const float sample = IsIndexOf(bin, _audioSamples) ? _audioSamples[static_cast<std::size_t>(bin)] : 0;
        // Adding 1 makes the logarithm 0 for silence. A scaled sample of 9 gives log10(10) = 1
        // before weighting, and results above 1 are cut to 1.
        LoudnessValues[i] = Clamp01(_frequencyWeightCurve.At(part) * std::log10(sample * _audioMultiplier + 1));
    }
}

// --- bars

void AudioVisualizerInstance::OnFirstFrame() {
    if (!_manager) {
        LogV2::LogError("Manager not assigned! Disabling this instance.");
        return SetEnabled(false);
    }
    for (engine::Entity* bar : Owner().Children()) {
        if (!bar->name.starts_with(_visualizerNamePrefix)) continue;
        // The scale is remembered now, because OnLateFrame overwrites it and needs the original to
        // multiply.
        _objectsToVisualize.push_back(
            {bar, bar->LocalScale(), bar->Get<engine::SpriteRenderer>(), bar->Get<engine::Graphic>()});
    }
}

float AudioVisualizerInstance::Step(bool isRising) const {
    // A speed of 10 at a delta of 0.02 covers a fifth of the way; the clamp keeps a long frame
    // from overshooting the target.
    return Clamp01((isRising ? _smoothAttackSpeed : _smoothSpeed) * engine::TheClock().delta);
}

void AudioVisualizerInstance::OnLateFrame() {
    const std::vector<float>& values = _manager->LoudnessValues;
    const std::size_t count = _objectsToVisualize.size();
    for (std::size_t i = 0; i < std::min(count, values.size()); ++i) {
        const VisualizerObject& bar = _objectsToVisualize[i];
        // place runs from 0 at the first bar to 1 at the last, so it is 0.25 for the second of
        // five; a single bar takes 0, which avoids dividing by zero.
        const float loudness = values[i], place = count < 2 ? 0 : static_cast<float>(i) / static_cast<float>(count - 1);
        const engine::Vec3 full = engine::Mix(_targetScaleFirst, _targetScaleLast, place),
                           now = bar.Transform->LocalScale();
        const engine::Vec3 target =
            bar.OriginalScale * engine::Mix(_startingScale, full, Clamp01(_loudnessStrengthToMultiplier.At(loudness)));
        bar.Transform->SetLocalScale(engine::Mix(now, target, Step(glm::dot(target, target) > glm::dot(now, now))));

        const auto tint = [&](engine::Color& color) {
            // The current alpha stands for the loudness shown so far and decides between the
            // attack speed and the normal one.
            color = engine::Mix(color, _colorGradient.At(loudness), Step(loudness > color.a));
        };
        if (bar.SpriteRenderer) tint(bar.SpriteRenderer->color);
        if (bar.Image) tint(bar.Image->color);
    }
}

void AudioVisualizerThreshold::OnEnabled() {
    Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(),
           {*this, [this](const OnTileHit_PointerDownArgs&) { OnTileHit(); }});
}

void AudioVisualizerThreshold::OnFirstFrame() {
    const std::vector<int>& remote = Singleton::FeatureConfig().AudioVisualizer.Config().Threshold;
    if (!remote.empty()) _threshold = remote;
    UpdateColor(0);
}

void AudioVisualizerThreshold::OnTileHit() {
    const int streak = TheCounter().current_perfect_streak;
    int level = 0, index = 0;
    for (const int opensAt : _threshold) {
        ++index;
        // The last threshold reached wins, counted from 1: with 10, 25 and 50 a streak of 30 gives
        // level 2. A streak of 0 stays at level 0 even if a threshold is 0.
        if (streak > 0 && opensAt <= streak) level = index;
    }
    if (std::exchange(_currentLevel, level) != level) UpdateColor(level);
}

void AudioVisualizerThreshold::UpdateColor(int levelIndex) const {
    if (_visualizerInstances.empty() || _colorGradients.empty()) return;
    // Levels beyond the last gradient use the last one. The rainbow below is judged by this
    // limited level, so showing it takes at least one gradient more than there are thresholds.
    const auto level = std::min(static_cast<std::size_t>(std::max(levelIndex, 0)), _colorGradients.size() - 1);
    for (const auto& bars : _visualizerInstances) bars->SetColor(_colorGradients[level]);
    Show(_rainbow, level >= _threshold.size());
}

// --- layout

void ScreenEdgeAligner::AlignAll() const {
    for (const AlignedObject& item : objects) AlignToEdge(item);
}

void ScreenEdgeAligner::AlignToEdge(const AlignedObject& item) const {
    const engine::Camera* camera = targetCamera ? targetCamera.Get() : engine::Camera::Main();
    if (!camera || !item.target) return;
    const engine::Rect seen = camera->VisibleArea();
    switch (item.edge) {
        // A positive offset moves inwards at each edge: with the top at 5 and the bottom at -5, an
        // offset of 1 gives 4 and -4.
        case ScreenEdge::Top: return TovHelpers::SetY(*item.target, seen.Top() - item.offset);
        case ScreenEdge::Bottom: return TovHelpers::SetY(*item.target, seen.y + item.offset);
        case ScreenEdge::Left: return TovHelpers::SetX(*item.target, seen.x + item.offset);
        case ScreenEdge::Right: return TovHelpers::SetX(*item.target, seen.Right() - item.offset);
    }
}

void SpriteArranger::Arrange() const {
    if (!spriteTemplate) return LogV2::LogWarning("[SpriteArranger] There is no sprite template.");
    for (engine::Entity* child : Owner().Children()) engine::Destroy(*child);
    const float step = spriteSize.y + spacing;
    for (int i = 0; i < count; ++i) {
        engine::Entity& object = engine::Copy(spriteTemplate->Owner(), &Owner());
        object.name = fmt::format("Sprite_{:02}", i);
        // Centres the column on the parent with the first sprite on top: three sprites with a step
        // of 1.5 land at 1.5, 0 and -1.5.
        object.SetLocalPosition({0, step * (static_cast<float>(count - 1) / 2 - static_cast<float>(i)), 0});
        auto& sprite = *object.Get<engine::SpriteRenderer>();
        sprite.mode = engine::SpriteMode::Sliced;
        sprite.size = spriteSize;
    }
    LogV2::Log(fmt::format("[SpriteArranger] Arranged {0} vertical sprites (Sliced Mode).", count));
}

}  // namespace game
