#include "Loop.h"

#include <cmath>
#include <stdexcept>

#include "songsmith/Mixer.h"

namespace songsmith {
namespace {

// Where the first bar begins in the recording: the first note may come before or after it.
double startOf(const Performance& performance, float tempo) {
    for (const std::vector<Sound>& part : performance.parts) {
        for (const Sound& sound : part) {  // on a beat, which no swing moves
            if (sound.at % kQuarter == 0) return sound.start - static_cast<double>(sound.at) / kQuarter * 60 / tempo;
        }
    }
    throw std::runtime_error("nothing sounds on a beat");
}

}  // namespace

Audio recordLoop(Score score, float tempo, const std::vector<std::string>& sections, Orchestra& orchestra) {
    Ticks length = 0;
    for (const std::string& name : sections) {
        score.sections.at(name).tempo.reset();
        length += score.sections.at(name).harmony.length;
    }
    score.tempo = tempo;
    score.form = sections;  // played twice, so that the second round begins with what rings of the first
    score.form.insert(score.form.end(), sections.begin(), sections.end());
    score.form.push_back(sections.front());

    const Performance performance = perform(score);
    const Audio all = record(score, performance, orchestra).audio;
    const double seconds = static_cast<double>(length) / kQuarter * 60 / tempo;
    const auto frames = static_cast<size_t>(std::llround(seconds * kRate));
    const auto from = static_cast<size_t>(std::llround((startOf(performance, tempo) + seconds) * kRate));
    Audio loop(all.begin() + static_cast<std::ptrdiff_t>(2 * from),
               all.begin() + static_cast<std::ptrdiff_t>(2 * (from + frames)));

    constexpr size_t kSeam = kRate / 50;  // the third round passes into the second
    for (size_t i = 0; i < 2 * kSeam; ++i) {
        const float part = static_cast<float>(i / 2) / kSeam;
        loop[i] = std::lerp(all[2 * (from + frames) + i], loop[i], part);
    }
    return loop;
}

}  // namespace songsmith
