#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace soundsmith {

// One stroke of one voice.
struct Stroke {
    double at = 0;  // seconds
    std::string voice;
    double from = 440, to = 440;  // Hz; glides when they differ
    double ring = 0.5;            // seconds until it has died away
    double gain = 1;
    double pan = 0;     // -1 left, 1 right
    double peak = 0.4;  // of a voice that swells: when it is loudest, as a part of its length
};

// What is written in a .sound file; resources/sounds/README.md says how.
struct Recipe {
    std::vector<Stroke> strokes;
    double room = 0, roomSeconds = 1;  // how much of it comes back, and for how long
    double echo = 0, echoGain = 0;     // seconds, and how loud each repetition is
    double loudness = -18;             // LUFS of its loudest part
    double loop = 0;                   // seconds after which it begins anew without a seam; 0: it ends

    static Recipe read(const std::filesystem::path& file);  // throws with file and line
};

}  // namespace soundsmith
