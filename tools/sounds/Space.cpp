#include "Space.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace soundsmith {

void addEcho(Audio& audio, double seconds, double gain) {
    if (seconds <= 0 || gain <= 0) return;
    const auto delay = static_cast<size_t>(seconds * kRate);
    const auto repeats = static_cast<size_t>(std::ceil(std::log(0.001) / std::log(std::min(gain, 0.9))));
    audio.resize(audio.size() + 2 * delay * repeats);
    for (size_t i = delay; i < audio.size() / 2; ++i) {
        const float left = audio[2 * (i - delay)], right = audio[2 * (i - delay) + 1];
        audio[2 * i] += float(gain) * (0.25f * left + 0.75f * right);
        audio[2 * i + 1] += float(gain) * (0.75f * left + 0.25f * right);
    }
}

void addRoom(Audio& audio, double amount, double seconds) {
    if (amount <= 0) return;
    audio.resize(audio.size() + 2 * static_cast<size_t>(seconds * kRate));

    // Eight delays feed each other; what goes round loses its highs first.
    constexpr int kLines = 8;
    constexpr std::array<size_t, kLines> lengths{1427, 1637, 1871, 2137, 2399, 2713, 3049, 3461};
    std::array<std::vector<double>, kLines> lines;
    std::array<double, kLines> gains, dark{};
    for (int n = 0; n < kLines; ++n) {
        lines[n].resize(lengths[n]);
        gains[n] = std::pow(0.001, double(lengths[n]) / kRate / seconds);
    }
    const Audio dry = audio;
    constexpr size_t kBefore = kRate / 60;  // the walls are a few steps away
    for (size_t i = kBefore; i < audio.size() / 2; ++i) {
        double sum = 0, sides[2] = {};
        for (int n = 0; n < kLines; ++n) {
            dark[n] += 0.55 * (lines[n][i % lengths[n]] * gains[n] - dark[n]);
            sum += dark[n];
            sides[n % 2] += (n & 2 ? -1 : 1) * dark[n];
        }
        for (int n = 0; n < kLines; ++n) {
            lines[n][i % lengths[n]] = 0.35 * dry[2 * (i - kBefore) + n % 2] + dark[n] - sum * 2 / kLines;
        }
        for (int side = 0; side < 2; ++side) audio[2 * i + side] += float(amount * sides[side]);
    }
}

}  // namespace soundsmith
