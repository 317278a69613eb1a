/*
 * Measures the mean power of a stretch of samples in decibels, and turns the difference of two
 * levels into a factor.
 */
#include "game/kit/utilities/DSPHelper.h"

#include "engine/sound/Clip.h"
#include "engine/sound/Samples.h"

namespace game::DSPHelper {

float CalculateAverageDB(engine::Samples& sound, float start, float end) {
    const auto frameAt = [&](float seconds) {
        // Moments outside the sound are moved to its nearest end; an end before the start then
        // gives a length of 0.
        return std::clamp<std::int64_t>(std::llround(seconds * static_cast<float>(sound.Rate())), 0, sound.Frames());
    };
    const std::int64_t from = frameAt(start);
    const std::vector<float> samples = sound.Read(from, std::max<std::int64_t>(0, frameAt(end) - from));
    double sum = 0;
    for (const float sample : samples) sum += sample * sample;
    // A mean square is a power, hence 10 and not 20: samples all at 0.5 give 0.25, about -6 dB.
    return static_cast<float>(10 * std::log10(sum / static_cast<double>(samples.size())));
}

float CalculateAverageDB(const engine::Clip& clip, float start, float end) {
    return CalculateAverageDB(*clip.Data(), start, end);
}

// From -20 to -14 dB it is 10^(6/20), about 2.
float CalculateVolumeAdjustment(float sourceDB, float targetDB) { return std::pow(10.0f, (targetDB - sourceDB) / 20); }

}  // namespace game::DSPHelper
