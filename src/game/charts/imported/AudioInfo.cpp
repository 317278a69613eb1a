#include "game/charts/imported/AudioInfo.h"

#include "engine/sound/Samples.h"

namespace game {

namespace {

constexpr float kSound = 0.05f;     // the magnitude from which on it is no silence
constexpr float kAttack = 0.15f;    // a rise of this much is the first beat
constexpr std::size_t kBlock = 30;  // values that are compared with the ones before
constexpr int kBlocks = 3000;
constexpr std::size_t kRunUp = 600;  // values before the first beat
constexpr std::size_t kPiece = 1 << 16;

int NormaliseBPM(int bpm) { return bpm > 200 ? bpm / 2 : bpm < 80 ? bpm * 2 : bpm; }

float MeanMagnitude(std::span<const float> values) {
    double sum = 0;
    for (float value : values) sum += std::abs(value);
    return values.empty() ? 0 : static_cast<float>(sum / static_cast<double>(values.size()));
}

}  // namespace

AudioInfo::AudioInfo(std::shared_ptr<engine::Samples> sound, int estimatedBPM)
    : BPM(NormaliseBPM(estimatedBPM)), sound_(std::move(sound)) {
    if (BPM <= 0) throw std::invalid_argument("the song has no beat");
    sound_->DecodeUntil(sound_->Frames());  // only then is its length certain
    channels_ = static_cast<std::size_t>(sound_->Channels());
    size_ = static_cast<std::size_t>(sound_->Frames()) * channels_;
    StepSamples = static_cast<int>(60 / static_cast<float>(BPM) * 0.5f * static_cast<float>(sound_->Rate()));
    if (StepSamples <= 0) throw std::invalid_argument("the song has too few samples");
}

std::vector<float> AudioInfo::Values(std::size_t from, std::size_t count) const {
    const std::size_t end = std::min(from + count, size_), first = from / channels_;
    const std::size_t frames = (end + channels_ - 1) / channels_ - first;
    std::vector<float> values = sound_->Read(static_cast<std::int64_t>(first), static_cast<std::int64_t>(frames));
    values.resize(end - first * channels_);
    values.erase(values.begin(), values.begin() + static_cast<std::ptrdiff_t>(from - first * channels_));
    return values;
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
    const float after = at + reach < size_ ? MeanMagnitude(Values(at, reach)) : 0;
    return after < MeanMagnitude(Values(at - reach, reach));
}

std::vector<AudioInfo::PeakSampleInfo> AudioInfo::GetSampleEvent() const {
    std::vector<PeakSampleInfo> peaks;
    if (size_ == 0) return peaks;
    const std::size_t firstSound = FindFirstSound(), firstAttack = FindFirstAttack(firstSound);
    const std::size_t last = size_ - 1;
    const auto step = static_cast<std::size_t>(StepSamples) * channels_;
    std::size_t start = firstAttack > kRunUp ? firstAttack - kRunUp : 0;
    if (start >= firstSound + static_cast<std::size_t>(StepSamples)) AddPeak(firstSound, start, peaks);
    for (; start <= last; start += step) AddPeak(start, std::min(start + step, last), peaks);
    return peaks;
}

void AudioInfo::AddPeak(std::size_t from, std::size_t to, std::vector<PeakSampleInfo>& peaks) const {
    if (from >= to) return;
    double sum = 0, squares = 0;
    for (const float value : Values(from, to - from)) {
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
    for (std::size_t at = 0; at < size_; at += kPiece) {
        const std::vector<float> piece = Values(at, kPiece);
        const auto found = std::ranges::find_if(piece, [](float value) { return std::abs(value) >= kSound; });
        if (found != piece.end()) return at + static_cast<std::size_t>(found - piece.begin());
    }
    return 0;
}

std::size_t AudioInfo::FindFirstAttack(std::size_t firstSound) const {
    std::size_t at = firstSound;
    float before = Values(at, 1)[0];
    for (int i = 0; i < kBlocks && at < size_; i++) {
        const std::vector<float> block = Values(at, kBlock);
        const float now = MeanMagnitude(block);
        if (now - before > kAttack) return at;
        at += block.size();
        before = now;
    }
    return firstSound;
}

AudioInfo::SampleInfo AudioInfo::SampleAt(std::size_t index) const {
    const double rate = static_cast<double>(sound_->Rate()) * static_cast<double>(channels_);
    return {index, static_cast<double>(index) / rate, Values(index, 1)[0]};
}

}  // namespace game
