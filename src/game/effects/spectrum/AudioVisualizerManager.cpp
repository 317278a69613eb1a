/*
 * While the song plays, its spectrum is read into _audioSamples and squeezed into LoudnessValues,
 * which other components read directly. Init sizes both buffers alike and has to come first. With
 * the feature off it deactivates the owner and leaves them empty.
 */
#include "game/effects/spectrum/AudioVisualizerManager.h"

#include "engine/sound/AudioSource.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"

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
        // Silence sets the values to zero, so readers settle instead of holding the last loud
        // frame.
        std::ranges::fill(LoudnessValues, 0.0f);
    }
}

void AudioVisualizerManager::CalculateLoudnessValues() {
    const auto bins = static_cast<float>(_sampleSize);
    const int start = static_cast<int>(_spectrumStartCutoff * bins);
    // With the defaults, bins 25 to 408 remain: start is 25 and range is 409 - 25 = 384.
    const int range = static_cast<int>((1 - _spectrumEndCutoff) * bins) - start;
    // Cutoffs that leave no bins keep the earlier values.
    if (range < 1) return;
    for (std::size_t i = 0; i < LoudnessValues.size(); ++i) {
        const float part = static_cast<float>(i) / bins;
        // Spreads the kept bins over the whole output: value 256 of 512 has part 0.5 and reads bin
        // 25 + 192 = 217.
        const int bin = start + static_cast<int>(part * static_cast<float>(range));
        const float sample = IsIndexOf(bin, _audioSamples) ? _audioSamples[static_cast<std::size_t>(bin)] : 0;
        // The added 1 maps silence to 0. With a multiplier of 40 and weight 1, a sample of 0.225
        // gives log10(10), which is full loudness.
        LoudnessValues[i] = Clamp01(_frequencyWeightCurve.At(part) * std::log10(sample * _audioMultiplier + 1));
    }
}

}  // namespace game
