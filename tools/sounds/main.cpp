// soundsmith RECIPE.sound OUTPUT.ogg
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <exception>

#include "Recipe.h"
#include "Space.h"

using namespace soundsmith;

namespace {

// What still rings when a loop begins anew sounds into its beginning.
void fold(Audio& audio, double seconds) {
    // Twice a whole number of frames, so the wrap below keeps left on left and right on right.
    const size_t size = 2 * static_cast<size_t>(seconds * kRate);
    // With a loop of 2 s, what sounds at 2.3 s is added at 0.3 s. Shorter audio skips this and is
    // filled up with silence.
    for (size_t i = size; i < audio.size(); ++i) audio[i % size] += audio[i];
    audio.resize(size);
}

void trim(Audio& audio) {
    constexpr float kSilent = 0.0005f;
    constexpr size_t kFade = kRate / 50;
    while (audio.size() > 2 * kFade && std::abs(audio.back()) < kSilent) audio.pop_back();
    // Single samples were dropped above, so half a frame may be left over; it goes too.
    audio.resize(audio.size() / 2 * 2);
    for (size_t i = 0; i < std::min(2 * kFade, audio.size()); ++i) {
        // Halving i gives both sides of a frame the same factor, from 0 at the very end upwards.
        audio[audio.size() - 1 - i] *= float(i / 2) / kFade;
    }
}

void level(Audio& audio, double wanted) {
    Audio padded = audio;  // the shortest sound is weighed over 0.4 s like any other
    // In stereo, kRate samples last half a second. Only this copy is lengthened.
    padded.resize(std::max<size_t>(audio.size(), kRate));
    constexpr double kMostPeak = 0.89;
    // The peak limit wins over the wanted loudness: a peak of 0.5 allows a gain of at most 1.78.
    const double gain =
        std::min(std::pow(10, (wanted - songsmith::loudness(padded)) / 20), kMostPeak / songsmith::peak(audio));
    for (float& sample : audio) sample *= float(gain);
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::fputs("usage: soundsmith RECIPE.sound OUTPUT.ogg\n", stderr);
        return 2;
    }
    try {
        const Recipe recipe = Recipe::read(arguments[1]);
        Audio audio;
        for (const Stroke& stroke : recipe.strokes) play(stroke, audio);
        if (audio.empty()) throw std::runtime_error("nothing sounds");
        addEcho(audio, recipe.echo, recipe.echoGain);
        addRoom(audio, recipe.room, recipe.roomSeconds);
        // Comes after echo and room, so that their tails are folded or trimmed too, and before
        // levelling, because folding adds samples up and can raise the peak.
        if (recipe.loop > 0) fold(audio, recipe.loop);
        else trim(audio);
        level(audio, recipe.loudness);
        songsmith::writeOgg(audio, arguments[2]);
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s: %s\n", arguments[1], e.what());
        return 1;
    }
}
