#pragma once
#include "engine/base/Prelude.h"

namespace engine {

class Mixer;

// The mixer's sound as a device takes it, always the same time behind the frames.
//
// A sound card has a clock of its own, off by up to some hundred millionths, and whenever it runs dry it is late from
// then on. What sounds then runs 3 cents faster or slower until it is in time again, which nobody hears. Otherwise it
// is handed out as it was mixed, to the bit.
class SyncedStream {
public:
    explicit SyncedStream(Mixer& mixer);
    // `due` is what should be handed out now: a place on the sound clock, in frames of the output.
    void Read(double due, float* stereo, int frames);
    void Restart() { restart_ = true; }                 // the next block begins with what is due
    void Skip(std::int64_t moment) { head_ = moment; }  // while nobody reads
    std::int64_t Head() const { return head_; }         // on the sound clock, what is mixed next

private:
    void Follow(double due);
    double Late(std::size_t blocks) const;  // in frames
    void Jump(double late);

    Mixer& mixer_;
    std::atomic<std::int64_t> head_ = 0;
    std::atomic<bool> restart_ = true;
    bool isSteady_ = false;   // a new device first fills its buffer at once: with silence, or the song would run ahead
    std::int64_t taken_ = 0;  // by the device, in frames
    std::array<double, 256> due_{};  // at the last blocks, less what had been taken by then
    std::size_t blocks_ = 0;         // since it was restarted
    std::size_t astray_ = 0;         // for so many blocks it has been far off
    int toCatchUp_ = 0;              // in parts of a frame; negative while it is early
    std::vector<float> mixed_;       // with the end of the last block
};

}  // namespace engine
