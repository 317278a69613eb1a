#pragma once

#include <memory>
#include <span>

#include "Audio.h"
#include "Instrument.h"
#include "Performance.h"

namespace songsmith {

// Plays one part after the other from a General MIDI sound font.
class Orchestra {
public:
    explicit Orchestra(const std::filesystem::path& soundFont);
    ~Orchestra();
    Audio play(const Instrument& instrument, std::span<const Sound> sounds, double seconds);

private:
    struct Synth;
    std::unique_ptr<Synth> synth_;
};

}  // namespace songsmith
