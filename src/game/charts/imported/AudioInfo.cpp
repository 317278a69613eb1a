#include "game/charts/imported/AudioInfo.h"

namespace game {

namespace {

constexpr float kSound = 0.05f;     // the magnitude from which on it is no silence
constexpr float kAttack = 0.15f;    // a rise of this much is the first beat
constexpr std::size_t kBlock = 30;  // values that are compared with the ones before
constexpr int kBlocks = 3000;
constexpr std::size_t kRunUp = 600;  // values before the first beat

int NormaliseBPM(int bpm) { return bpm > 200 ? bpm / 2 : bpm < 80 ? bpm * 2 : bpm; }

float MeanMagnitude(std::span<const float> values) {
    double sum = 0;
    for (float value : values) sum += std::abs(value);
    return values.empty() ? 0 : static_cast<float>(sum / static_cast<double>(values.size()));
}

}  // namespace

AudioInfo::AudioInfo(std::vector<float> interleaved, int channels, int frequency, int estimatedBPM)
    : BPM(NormaliseBPM(estimatedBPM)), data_(std::move(interleaved)), channels_(channels), frequency_(frequency) {
    if (BPM <= 0 || channels <= 0 || frequency <= 0) throw std::invalid_argument("the song has no beat");
    StepSamples = static_cast<int>(60 / static_cast<float>(BPM) * 0.5f * static_cast<float>(frequency));
    if (StepSamples <= 0) throw std::invalid_argument("the song has too few samples");
}

std::vector<AudioInfo::PeakSampleInfo> AudioInfo::GeneratePeaks() const {
    std::vector<PeakSampleInfo> peaks;
    for (PeakSampleInfo& peak : GetSampleEvent()) {
        if (!peaks.empty() && CanCombinePeaks(peak)) {
            peaks.back().end = peak.end;
            peaks.back().avgPeak = peak.avgPeak;
        } else {
            peaks.push_back(peak);
        }
    }
    return peaks;
}

// A cut at which the sound does not get louder is none.
bool AudioInfo::CanCombinePeaks(const PeakSampleInfo& peak) const {
    const auto reach = static_cast<std::size_t>(StepSamples / 2);
    const std::size_t at = peak.begin.index;
    if (at < reach) return true;
    const std::span all(data_);
    const float after = at + reach < data_.size() ? MeanMagnitude(all.subspan(at, reach)) : 0;
    return after < MeanMagnitude(all.subspan(at - reach, reach));
}

std::vector<AudioInfo::PeakSampleInfo> AudioInfo::GetSampleEvent() const {
    std::vector<PeakSampleInfo> peaks;
    if (data_.empty()) return peaks;
    const std::size_t firstSound = FindFirstSound(), firstAttack = FindFirstAttack(firstSound);
    const std::size_t last = data_.size() - 1;
    const auto step = static_cast<std::size_t>(StepSamples) * static_cast<std::size_t>(channels_);
    std::size_t start = firstAttack > kRunUp ? firstAttack - kRunUp : 0;
    if (start >= firstSound + static_cast<std::size_t>(StepSamples)) AddPeak(firstSound, start, peaks);
    for (; start <= last; start += step) AddPeak(start, std::min(start + step, last), peaks);
    return peaks;
}

void AudioInfo::AddPeak(std::size_t from, std::size_t to, std::vector<PeakSampleInfo>& peaks) const {
    if (from >= to) return;
    double sum = 0, squares = 0;
    for (float value : std::span(data_).subspan(from, to - from)) {
        sum += std::abs(value);
        squares += value * value;
    }
    if (sum <= 0) return;
    const auto count = static_cast<double>(to - from);
    peaks.push_back({.begin = SampleAt(from),
                     .end = SampleAt(to),
                     .avgPeak = static_cast<float>(sum / count),
                     .volume = static_cast<float>(std::sqrt(squares / count)),
                     .hasChanceDual = peaks.size() % 8 == 7});
}

std::size_t AudioInfo::FindFirstSound() const {
    const auto found = std::ranges::find_if(data_, [](float value) { return std::abs(value) >= kSound; });
    return found == data_.end() ? 0 : static_cast<std::size_t>(found - data_.begin());
}

std::size_t AudioInfo::FindFirstAttack(std::size_t firstSound) const {
    std::size_t at = firstSound;
    float before = data_[at];
    for (int i = 0; i < kBlocks && at < data_.size(); i++) {
        const std::size_t size = std::min(kBlock, data_.size() - at);
        const float now = MeanMagnitude(std::span(data_).subspan(at, size));
        if (now - before > kAttack) return at;
        at += size;
        before = now;
    }
    return firstSound;
}

AudioInfo::SampleInfo AudioInfo::SampleAt(std::size_t index) const {
    return {index, static_cast<double>(index) / (static_cast<double>(frequency_) * channels_), data_[index]};
}

}  // namespace game
