#pragma once
#include "engine/base/PerRun.h"
#include "engine/sound/Mixer.h"

namespace engine {

class Speaker;
class WavFile;

// Everything that is heard. The sound clock is that of the frames: it stands while the application is paused, and all
// that one frame starts, starts together. Without a device all is silent, but every position is right.
class Sound {
public:
    Sound();
    ~Sound();

    double Now() const;          // the sound clock, in seconds
    std::int64_t Frame() const;  // the same in frames of the output
    // When a sound that is begun now can still be whole: later than the frame if that has taken long already.
    std::int64_t Soonest() const;

    float Volume() const { return mixer_.volume; }
    void SetVolume(float volume) { mixer_.volume = volume; }  // of everything
    void SetPaused(bool paused);                              // with the whole application

    void OpenDevice();                        // a host with a window does
    bool Record(const std::string& wavPath);  // without a device: renders in step with the frames, until StopRecording
    void StopRecording();
    // Without a device, too: how loud it is from one call to the other, as the root of the mean square; 0 is silence.
    void Listen();
    float StopListening();

    void Begin(std::shared_ptr<Take> take) { mixer_.Add(std::move(take)); }
    std::size_t Sounding() { return mixer_.Count(); }

private:
    void BeginFrame();
    Mixer mixer_;
    std::unique_ptr<Speaker> speaker_;
    std::unique_ptr<WavFile> recording_;
    bool isListening_ = false;
    double squares_ = 0;  // the sum of all samples heard since then
    std::int64_t samples_ = 0;
    std::int64_t rendered_ = 0;  // frames of the output so far, for Record and Listen
};

Sound& TheSound();

}  // namespace engine
