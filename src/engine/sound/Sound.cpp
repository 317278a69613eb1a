#include "engine/sound/Sound.h"

#include "engine/base/Log.h"
#include "engine/sound/Speaker.h"
#include "engine/sound/WavFile.h"
#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"

namespace engine {

Sound& TheSound() {
    static PerRun<Sound> sound;
    return *sound;
}

Sound::Sound() { TheFrameLoop().Add(Phase::FirstFrames, {this, &Sound::BeginFrame}); }
Sound::~Sound() = default;

double Sound::Now() const { return TheClock().unscaledTime; }
std::int64_t Sound::Frame() const { return std::llround(Now() * kSoundRate); }
std::int64_t Sound::Soonest() const { return speaker_ ? std::max(Frame(), speaker_->Head()) : Frame(); }

void Sound::OpenDevice() {
    std::string error;
    speaker_ = Speaker::Open(mixer_, error);
    if (speaker_) SetPaused(false);
    else LogWarning("no sound device, so all is silent: " + error);
}
void Sound::SetPaused(bool paused) {
    if (speaker_) speaker_->SetPaused(paused, Now());
}

bool Sound::Record(const std::string& path) {
    std::string error = "the device takes it all";
    recording_ = speaker_ ? nullptr : WavFile::Create(path, kSoundRate, error);
    if (!recording_) LogError("cannot write the sound to " + path + ": " + error);
    recorded_ = Frame();
    return recording_ != nullptr;
}
void Sound::StopRecording() { recording_.reset(); }

void Sound::BeginFrame() {
    const std::int64_t now = Frame();
    if (speaker_) speaker_->Beat(Now());
    if (recording_) {
        std::vector<float> stereo(static_cast<std::size_t>(now - recorded_) * 2);
        mixer_.Render(recorded_, stereo.data(), static_cast<int>(now - recorded_));
        recording_->Write(stereo);
        recorded_ = now;
    }
    mixer_.Tidy(speaker_ ? speaker_->Head() : now);
}

}  // namespace engine
