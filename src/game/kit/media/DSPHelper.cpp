/*
 * Measures the level of samples as their root mean square in decibels and works out the factor
 * that brings one level to another. CalculateAverageDB measures the samples as they are, while
 * CalculateLUFS first averages stereo pairs and applies ApplyLoudnessFilter. AdjustAudioClipLUFS
 * joins both halves: it measures a clip, scales a copy of its samples and makes a new clip of
 * them. A failed measurement is logged and travels on as not-a-number.
 */
#include "game/kit/media/DSPHelper.h"

#include "engine/base/Log.h"
#include "engine/base/text/Format.h"
#include "engine/sound/Clip.h"
#include "engine/sound/Samples.h"

namespace game::DSPHelper {
namespace {

constexpr std::array K_WEIGHTING_FILTER{0.0f, 0.1f, 0.2f, 0.3f, 0.4f};
constexpr int kShortTermSeconds = 3;

void DebugLog(const std::string& message) { engine::Log("[DSHelper] " + message); }

float Unmeasured(const std::string& why) {
    engine::LogError("[DSHelper] " + why);
    return std::numeric_limits<float>::quiet_NaN();
}

float LevelOf(const std::vector<float>& samples) {
    if (samples.empty()) return Unmeasured("Failed to get data from AudioClip.");
    return static_cast<float>(CalculateIntegratedLoudness(samples));
}

}  // namespace

float CalculateAverageDB(engine::Samples& sound, float start, float end) {
    // Counted in double, as a float holds whole numbers exactly only up to 16777216, about 380
    // seconds at 44100 Hz. Times outside the sound are moved to its nearest end.
    const auto frameAt = [&](float seconds) {
        return std::clamp(static_cast<double>(seconds) * sound.Rate(), 0.0, static_cast<double>(sound.Frames()));
    };
    const double from = frameAt(start), to = frameAt(end);
    // Written as a negation so that a bound that is not a number is refused, too. A range wholly
    // past the end has both bounds at the last frame and fails here as well.
    if (!(from < to)) return Unmeasured("Invalid time range. Start time must be less than end time.");
    const auto first = static_cast<std::int64_t>(from), count = static_cast<std::int64_t>(to) - first;
    // Bounds within one frame, such as 10.2 and 10.8, both round down to 10 and leave nothing to
    // read.
    if (count < 1) return Unmeasured("No samples found in the specified range.");
    return LevelOf(sound.Read(first, count));
}

float CalculateAverageDB(const engine::Clip& clip, float start, float end) {
    return CalculateAverageDB(*clip.Data(), start, end);
}

float CalculateAverageDB(const engine::Clip& clip) { return LevelOf(clip.ReadSamples()); }

// From -20 to -14 dB is 6 dB up, a factor of 10^(6/20), about 2.
float CalculateVolumeAdjustment(float sourceDB, float targetDB) { return std::pow(10.0f, (targetDB - sourceDB) / 20); }

double CalculateLUFS(const engine::Clip& clip) {
    std::vector<float> samples = clip.ReadSamples();
    if (samples.empty()) return Unmeasured("Failed to get data from AudioClip.");
    if (clip.Channels() == 2) {
        // Mixing in place works because the write position i never passes the read position 2 * i.
        for (std::size_t i = 0; i < samples.size() / 2; ++i) samples[i] = (samples[2 * i] + samples[2 * i + 1]) / 2;
        samples.resize(samples.size() / 2);
    }
    const double lufs = CalculateIntegratedLoudness(ApplyLoudnessFilter(samples));
    DebugLog(engine::Format("LUFS value from {0}: {1}", clip.name, lufs));
    return lufs;
}

std::vector<float> ApplyLoudnessFilter(std::span<const float> samples) {
    std::vector<float> weighted(samples.begin(), samples.end());
    for (std::size_t i = 0; i < weighted.size(); ++i) weighted[i] *= K_WEIGHTING_FILTER[i % K_WEIGHTING_FILTER.size()];
    return weighted;
}

// Needs at least one sample: none gives 0 / 0, not a number. Pure zeros give 0, whose logarithm is
// minus infinity.
double CalculateRMS(std::span<const float> samples) {
    double sum = 0;
    for (const double sample : samples) sum += sample * sample;
    return std::sqrt(sum / static_cast<double>(samples.size()));
}

double CalculateIntegratedLoudness(std::span<const float> samples) { return 20 * std::log10(CalculateRMS(samples)); }

double CalculateShortTermLoudness(std::span<const float> samples, int sampleRate) {
    // At least 1, because a window of 0 would never advance the loop below.
    const auto window = static_cast<std::size_t>(std::max(1, kShortTermSeconds * sampleRate));
    double total = 0, windows = 0;
    for (std::size_t offset = 0; offset + window < samples.size(); offset += window, ++windows) {
        total += CalculateIntegratedLoudness(samples.subspan(offset, window));
    }
    return total / windows;
}

// The wanted level comes first: -14 and -20 give about 2.
float CalculateGainToMatchLUFS(double lufs1, double lufs2) {
    return std::pow(10.0f, static_cast<float>((lufs1 - lufs2) / 20));
}

engine::Clip& AdjustAudioClipLUFS(const engine::Clip& originalClip, double targetLUFS) {
    std::vector<float> samples = originalClip.ReadSamples();
    const float gain = CalculateGainToMatchLUFS(targetLUFS, CalculateLUFS(originalClip));
    // Silence measures minus infinity and would need an infinite gain, and zero times infinity is
    // not a number. The samples then go into the new clip unchanged.
    if (std::isfinite(gain)) {  // no gain makes silence loud
        for (float& sample : samples) sample *= gain;
    }
    engine::Clip& adjusted =
        engine::Clip::Make(samples, originalClip.Channels(), originalClip.Rate(), originalClip.name + " AdjustedClip");
    DebugLog(engine::Format("New {0} LUFS {1}", adjusted.name, CalculateLUFS(adjusted)));
    return adjusted;
}

}  // namespace game::DSPHelper
