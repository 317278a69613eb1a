#pragma once

#include <memory>
#include <span>

#include "Audio.h"
#include "Instrument.h"
#include "Performance.h"

namespace songsmith {

struct KeyEvent {
    size_t frame;
    int velocity;  // 0 = release
    int pitch;
};

// Plays one part after the other from a General MIDI sound font.
class Orchestra {
public:
    explicit Orchestra(const std::filesystem::path& soundFont);
    ~Orchestra();
    Audio play(const Instrument& instrument, std::span<const Sound> sounds, double seconds);
    bool swells(const Instrument& instrument, int pitch);  // too slowly for a tap to be heard in it

private:
    struct Synth;
    Audio render(const Instrument& instrument, const std::vector<KeyEvent>& events, double seconds);
    // From the key to the first clearly heard moment: a flute takes 30 ms, a piano 3.
    double timeToSpeak(const Instrument& instrument, int pitch);

    std::unique_ptr<Synth> synth_;
};

}  // namespace songsmith
