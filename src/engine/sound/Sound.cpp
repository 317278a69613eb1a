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

void Sound::OpenDevice() { speaker_ = std::make_unique<Speaker>(mixer_); }
void Sound::SetPaused(bool paused) {
    if (speaker_) speaker_->SetPaused(paused, Now());
}

bool Sound::Record(const std::string& path) {
    std::string error = "the device takes it all";
    recording_ = speaker_ ? nullptr : WavFile::Create(path, kSoundRate, error);
    if (!recording_) LogError("cannot write the sound to " + path + ": " + error);
    rendered_ = Frame();
    return recording_ != nullptr;
}
void Sound::StopRecording() { recording_.reset(); }

void Sound::Listen() {
    isListening_ = true;
    squares_ = 0;
    samples_ = 0;
    if (!recording_) rendered_ = Frame();
}
float Sound::StopListening() {
    isListening_ = false;
    return samples_ == 0 ? 0 : static_cast<float>(std::sqrt(squares_ / static_cast<double>(samples_)));
}

void Sound::BeginFrame() {
    const std::int64_t now = Frame();
    if (speaker_ && !speaker_->Beat(Now())) speaker_.reset();
    if (!speaker_ && (recording_ || isListening_)) {
        std::vector<float> stereo(static_cast<std::size_t>(now - rendered_) * 2);
        mixer_.Render(rendered_, stereo.data(), static_cast<int>(now - rendered_));
        rendered_ = now;
        if (recording_) recording_->Write(stereo);
        for (const float sample : stereo) squares_ += static_cast<double>(sample) * sample;
        samples_ += std::ssize(stereo);
    }
    mixer_.Tidy(speaker_ ? speaker_->Head() : now);
}

}  // namespace engine
