#include "game/kit/utilities/DSPHelper.h"

#include "engine/sound/Clip.h"
#include "engine/sound/Samples.h"

namespace game::DSPHelper {

float CalculateAverageDB(engine::Samples& sound, float start, float end) {
    constexpr std::int64_t kPiece = 4096;
    sound.DecodeAll();
    const auto frameAt = [&](float seconds) {
        return std::clamp<std::int64_t>(std::llround(seconds * static_cast<float>(sound.Rate())), 0, sound.Frames());
    };
    const std::int64_t from = frameAt(start), to = frameAt(end);
    std::array<float, 2 * kPiece> piece;
    double sum = 0;
    for (std::int64_t at = from; at < to; at += kPiece) {
        const std::int64_t count = std::min(kPiece, to - at);
        sound.ReadStereo(at, count, false, piece.data());
        for (std::size_t i = 0; i < 2 * static_cast<std::size_t>(count); ++i) sum += piece[i] * piece[i];
    }
    return static_cast<float>(10 * std::log10(sum / static_cast<double>(2 * std::max<std::int64_t>(0, to - from))));
}

float CalculateAverageDB(const engine::Clip& clip, float start, float end) {
    return CalculateAverageDB(*clip.Data(), start, end);
}

float CalculateVolumeAdjustment(float sourceDB, float targetDB) { return std::pow(10.0f, (targetDB - sourceDB) / 20); }

}  // namespace game::DSPHelper
