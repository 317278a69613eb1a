#pragma once
#include <future>

#include "engine/base/Prelude.h"

namespace engine {

// A sound device. Only a thread of its own deals with it, from opening it to closing it, as each call to a server that
// hangs can take a minute. That thread outlives the run if it must, and the program ends without it.
class SoundDevice {
public:
    using Fill = std::function<void(float* stereo, int frames)>;

    explicit SoundDevice(const std::string& driver);  // an empty one stands for the first that works
    ~SoundDevice();
    SoundDevice(const SoundDevice&) = delete;
    SoundDevice& operator=(const SoundDevice&) = delete;

    bool Opened() const;   // it may be gone since
    bool Gone() const;     // or it never was there
    void Play(Fill fill);  // asks that for each block from now on, and nobody else; without one it is silent

    // Once it has opened.
    const std::string& Driver() const;
    int Block() const;  // frames
    // Why it did not.
    const std::string& Error() const;

private:
    struct Shared;
    std::shared_ptr<Shared> shared_;  // with the thread
    std::promise<void> use_;          // while it is there, the device stays open
    std::future<void> closed_;
};

}  // namespace engine
