/*
 * Estimates a clip's tempo by autocorrelation, on a worker thread. Onsets reduces the samples to
 * one growth value per hop of 512 frames, Sharpen subtracts the local mean from these in place,
 * and Tempo multiplies the result with itself at growing lags. A candidate tempo then scores by
 * how alike the onsets are one, two, three and four beats later. The worker's task captures the
 * clip's data rather than the clip.
 */
#include "engine/sound/Tempo.h"

#include "engine/sound/Clip.h"
#include "engine/sound/Samples.h"
#include "engine/sound/Spectrum.h"
#include "engine/time/Workers.h"

namespace engine {
namespace {

constexpr int kBins = 512, kHop = 512;
constexpr double kMostSeconds = 120, kSlowest = 60, kFastest = 200, kLikeliest = 115;

// How much begins to sound at each moment: the sum of all frequencies that grow.
std::vector<float> Onsets(Samples& samples) {
    samples.DecodeUntil(static_cast<std::int64_t>(kMostSeconds * samples.Rate()));
    const auto length = std::min(samples.Frames(), static_cast<std::int64_t>(kMostSeconds * samples.Rate()));
    std::vector<float> onsets, bins(kBins), before(kBins), stereo(kBins * 4), mono(kBins * 2);
    // Windows of 1024 frames overlap by half; a clip shorter than one window yields no onsets.
    for (std::int64_t at = 0; at + kBins * 2 <= length; at += kHop) {
        samples.ReadStereo(at, kBins * 2, false, stereo.data());
        for (std::size_t i = 0; i < mono.size(); ++i) mono[i] = (stereo[i * 2] + stereo[i * 2 + 1]) * 0.5f;
        ReadSpectrum(mono, SpectrumWindow::BlackmanHarris, bins);
        float growth = 0;
        for (std::size_t i = 0; i < bins.size(); ++i) {
            const float loud = std::log1p(1000 * bins[i]);
            // The exchange leaves this window's loudness for the next one to compare with. The
            // first window is compared with silence.
            growth += std::max(0.0f, loud - std::exchange(before[i], loud));
        }
        onsets.push_back(growth);
    }
    return onsets;
}

// What stands out from its surroundings, of about half a second.
void Sharpen(std::vector<float>& onsets, double rate) {
    // At 44100 Hz there are about 86.1 onsets a second, so reach is 21 and a full neighbourhood
    // has 43 values. At both ends it is cut short, and the mean divides by what is left.
    const auto reach = static_cast<std::size_t>(rate * 0.25);
    // The means must come from untouched values, while the loop overwrites onsets.
    const std::vector<float> plain = onsets;
    for (std::size_t i = 0; i < plain.size(); ++i) {
        const std::size_t from = i > reach ? i - reach : 0, to = std::min(plain.size(), i + reach + 1);
        float sum = 0;
        for (std::size_t k = from; k < to; ++k) sum += plain[k];
        onsets[i] = std::max(0.0f, plain[i] - sum / static_cast<float>(to - from));
    }
}

int Tempo(Samples& samples) {
    const double rate = static_cast<double>(samples.Rate()) / kHop;
    std::vector<float> onsets = Onsets(samples);
    Sharpen(onsets, rate);

    // How alike the onsets are to themselves some time later.
    constexpr int kRepeats = 4;
    // Four beats at the slowest tempo are the longest lag. At 86.1 onsets a second that is 344.5,
    // so most is 346, and the interpolation below may read entries 344 and 345.
    const auto most = static_cast<std::size_t>(rate * 60 / kSlowest * kRepeats) + 2;
    if (onsets.size() < most * 2) return 0;
    std::vector<float> alike(most);
    for (std::size_t lag = 0; lag < most; ++lag) {
        for (std::size_t i = lag; i < onsets.size(); ++i) alike[lag] += onsets[i] * onsets[i - lag];
        // Longer lags have fewer pairs, so the sum becomes a mean to keep them comparable.
        alike[lag] /= static_cast<float>(onsets.size() - lag);
    }
    // Lag 0 is the mean square: it is 0 when no onset stands out, as in silence.
    if (alike[0] <= 0) return 0;
    const auto at = [&](double lag) {
        const auto whole = static_cast<std::size_t>(lag);
        return std::lerp(alike[whole], alike[whole + 1], static_cast<float>(lag - static_cast<double>(whole)));
    };

    double best = 0, tempo = 0;
    for (double bpm = kSlowest; bpm <= kFastest; bpm += 0.1) {
        const double beat = rate * 60 / bpm, unlikely = std::log2(bpm / kLikeliest);
        double score = 0;
        for (int i = 1; i <= kRepeats; ++i) score += at(beat * i);
        // A beat's half and double repeat almost as well, so tempos count less the further they
        // are from the likeliest: fully at 115, about 0.41 at 60 and 0.53 at 200.
        score *= std::exp(-unlikely * unlikely);
        if (score > best) {
            best = score;
            tempo = bpm;
        }
    }
    return static_cast<int>(std::lround(tempo));
}

}  // namespace

Task<int> EstimateTempo(const Clip& clip) {
    return TheWorkers().Run([samples = clip.Data()] { return Tempo(*samples); });
}

}  // namespace engine
