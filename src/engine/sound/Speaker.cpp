#include "engine/sound/Speaker.h"

#include <SDL.h>

#include "engine/sound/Mixer.h"

namespace engine {
namespace {
constexpr int kBlock = 512;
// From the beginning of a frame to the block that holds its sounds. With the device's own buffer they are heard
// about 30 ms after it.
constexpr double kBehind = 0.018 * kSoundRate;
constexpr double kMostDrift = 0.025 * kSoundRate;    // what is put right even while something sounds
constexpr double kLeastDrift = 0.0015 * kSoundRate;  // what is put right in silence

double RealSeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}
}  // namespace

std::unique_ptr<Speaker> Speaker::Open(Mixer& mixer, std::string& error) {
    std::unique_ptr<Speaker> speaker(new Speaker(mixer));
    SDL_AudioSpec wanted{};
    wanted.freq = kSoundRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = kBlock;
    wanted.userdata = speaker.get();
    wanted.callback = [](void* self, Uint8* out, int bytes) {
        static_cast<Speaker*>(self)->Fill(reinterpret_cast<float*>(out), bytes / static_cast<int>(2 * sizeof(float)));
    };
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) speaker->device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (speaker->device_) return speaker;
    error = SDL_GetError();
    return nullptr;
}
Speaker::~Speaker() {
    if (device_) SDL_CloseAudioDevice(device_);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Speaker::Beat(double soundTime) {
    // A frame may be slow to tell, never early: the greatest difference is the true one.
    beats_[beat_++ % beats_.size()] = soundTime - RealSeconds();
    ahead_ = *std::max_element(beats_.begin(), beats_.end());
}
void Speaker::SetPaused(bool paused, double soundTime) {
    beats_.fill(soundTime - RealSeconds());
    ahead_ = beats_[0];
    restart_ = true;
    SDL_PauseAudioDevice(device_, paused);
}

void Speaker::Follow(int frames) {
    const double due = (RealSeconds() + ahead_) * kSoundRate - kBehind;
    if (restart_.exchange(false)) {
        head_ = std::llround(due);
        asked_ = astray_ = 0;
    }
    const double behind = due - static_cast<double>(Head());
    astray_ = std::abs(behind) > kMostDrift ? astray_ + frames : 0;
    if (astray_ > kSoundRate / 10) restart_ = true;  // the device or the game stood still for a while

    // A block may be asked for late, so the least of many is where the head really stands.
    behind_[asked_++ % behind_.size()] = behind;
    if (asked_ < behind_.size() || mixer_.Count() > 0) return;
    const double drift = *std::min_element(behind_.begin(), behind_.end());
    if (std::abs(drift) < kLeastDrift) return;
    head_ += std::llround(drift);
    asked_ = 0;
}
void Speaker::Fill(float* stereo, int frames) {
    Follow(frames);
    mixer_.Render(head_, stereo, frames);
    head_ += frames;
}

}  // namespace engine
