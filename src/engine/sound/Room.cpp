#include "engine/sound/Room.h"

#include "engine/sound/Take.h"

namespace engine {
namespace {
constexpr double kSeconds = 1.8;  // until it is 60 dB quieter
constexpr std::size_t kRinging = static_cast<std::size_t>(kSeconds * 1.5 * kSoundRate);
constexpr float kDull = 0.35f;  // of high tones, in each round
constexpr float kLevel = 0.6f;  // a steady sound sent whole comes back about as loud
// Frames, without common factors, so that echoes do not pile up.
constexpr std::array<std::size_t, 8> kLengths{1153, 1327, 1559, 1801, 2053, 2311, 2593, 2857};
}  // namespace

Room::Room() {
    for (std::size_t i = 0; i < kLines; ++i) {
        lines_[i].samples.resize(kLengths[i]);
        lines_[i].keeps =
            static_cast<float>(std::pow(10, -3 * static_cast<double>(kLengths[i]) / (kSeconds * kSoundRate)));
    }
}

void Room::Render(std::span<const float> sent, float* stereo) {
    if (std::ranges::any_of(sent, [](float s) { return s != 0; })) {
        ringing_ = kRinging;
    } else if (ringing_ == 0) {
        return;
    } else if (ringing_ -= std::min(ringing_, sent.size() / 2); ringing_ == 0) {
        for (Line& line : lines_) {
            std::ranges::fill(line.samples, 0.0f);
            line.dull = 0;
        }
        return;
    }
    for (std::size_t frame = 0; frame < sent.size(); frame += 2) {
        std::array<float, kLines> out;
        float sum = 0;
        for (std::size_t i = 0; i < kLines; ++i) {
            Line& line = lines_[i];
            line.dull = std::lerp(line.samples[line.at], line.dull, kDull);
            out[i] = line.dull * line.keeps;
            sum += out[i];
        }
        // Each line hears all others: a reflection, which keeps their energy.
        const float shared = sum * 2 / kLines;
        for (std::size_t i = 0; i < kLines; ++i) {
            Line& line = lines_[i];
            line.samples[line.at] = out[i] - shared + sent[frame + i % 2];
            line.at = line.at + 1 == line.samples.size() ? 0 : line.at + 1;
            stereo[frame + i % 2] += out[i] * kLevel * (i / 2 % 2 ? -1.0f : 1.0f);
        }
    }
}

}  // namespace engine
