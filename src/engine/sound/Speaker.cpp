#include "engine/sound/Speaker.h"

#include <SDL.h>
#include <pthread.h>
#include <stdlib.h>

#include "engine/base/AtLoad.h"
#include "engine/base/Log.h"
#include "engine/base/ThreadErrors.h"
#include "engine/sound/Mixer.h"

namespace engine {
namespace {
// So late after its beginning a frame may start a sound that is still heard in step with it.
constexpr double kFrameWork = 0.006 * kSoundRate;
constexpr double kMostDrift = 0.025 * kSoundRate;    // what is put right even while something sounds
constexpr double kLeastDrift = 0.0015 * kSoundRate;  // what is put right in silence
constexpr double kFirstWait = 0.5;                   // seconds, before a lost device is opened again

double RealSeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// Lets PulseAudio and PipeWire keep 25 ms ahead. SDL asks for a single block, which runs dry at each busy moment of the
// machine, and has no setting for it. It is set as the program is loaded, before other threads read the environment; a
// browser that the game opens must not inherit it.
bool KeepAhead() {
    constexpr const char* kName = "PULSE_LATENCY_MSEC";
    if (std::getenv(kName)) return false;
    ::setenv(kName, "25", 0);
    return ::pthread_atfork(nullptr, nullptr, [] { ::unsetenv(kName); }) == 0;
}
AT_LOAD(KeepAhead());
}  // namespace

Speaker::Speaker(Mixer& mixer) : mixer_(mixer) { Open(); }
Speaker::~Speaker() {
    if (opening_.valid()) opening_.wait();
    CloseDevice();
}

void Speaker::Open() {
    opening_ = std::async(std::launch::async, [this] {
        const ThreadErrors errors;
        CloseDevice();
        OpenDevice();
    });
}
// Not by SDL_InitSubSystem, whose counts are the main thread's. A lost device comes back by the driver that it had:
// another one would take the card away from a server that is just starting.
void Speaker::OpenDevice() {
    if (SDL_AudioInit(driver_.empty() ? nullptr : driver_.c_str()) != 0) throw std::runtime_error(SDL_GetError());
    const std::string driver = SDL_GetCurrentAudioDriver();
    // What is heard comes later by a block, too. A server keeps ahead by itself, so its blocks can be short; a device
    // without one has no more than two.
    const int block = driver == "pulseaudio" ? 256 : 512;
    behindFrame_ = block + kFrameWork;
    SDL_AudioSpec wanted{};
    wanted.freq = kSoundRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = static_cast<Uint16>(block);
    wanted.userdata = this;
    wanted.callback = [](void* self, Uint8* out, int bytes) {
        static_cast<Speaker*>(self)->Fill(reinterpret_cast<float*>(out), bytes / static_cast<int>(2 * sizeof(float)));
    };
    isSteady_ = false;
    device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!device_) {
        const std::runtime_error reason(SDL_GetError());
        SDL_AudioQuit();
        throw reason;
    }
    driver_ = driver;
}
void Speaker::CloseDevice() {
    if (device_) SDL_CloseAudioDevice(std::exchange(device_, 0));
    SDL_AudioQuit();
}

// Whether there is a device that sounds. Looks after it once a frame.
bool Speaker::Sounds(double now) {
    if (opening_.valid()) {
        if (opening_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
        try {
            opening_.get();
            SetPaused(false, now);
        } catch (const std::exception& e) {
            if (driver_.empty()) LogWarning(std::string("no sound device, so all is silent: ") + e.what());
        }
    }
    if (device_ && SDL_GetAudioDeviceStatus(device_) != SDL_AUDIO_STOPPED) {
        lostAt_.reset();
        return true;
    }
    if (driver_.empty()) return false;  // there never was one
    if (!lostAt_) {
        LogWarning("the sound device is gone");
        lostAt_ = now;
        opensAt_ = now + kFirstWait;
    }
    if (now >= opensAt_) {
        opensAt_ = now + (now - *lostAt_);  // the longer it is gone, the rarer
        Open();
    }
    return false;
}
bool Speaker::Beat(double soundTime) {
    // A frame may be slow to tell, never early: the greatest difference is the true one.
    beats_[beat_++ % beats_.size()] = soundTime - RealSeconds();
    ahead_ = *std::max_element(beats_.begin(), beats_.end());
    if (!Sounds(soundTime)) head_ = std::llround(soundTime * kSoundRate);
    return opening_.valid() || !driver_.empty();
}
void Speaker::SetPaused(bool paused, double soundTime) {
    beats_.fill(soundTime - RealSeconds());
    ahead_ = beats_[0];
    restart_ = true;
    if (!opening_.valid()) SDL_PauseAudioDevice(device_, paused);
}

void Speaker::Follow(int frames) {
    const double due = (RealSeconds() + ahead_) * kSoundRate - behindFrame_;
    if (restart_.exchange(false)) {
        head_ = std::llround(due);
        asked_ = astray_ = 0;
    }
    const double behind = due - static_cast<double>(Head());
    astray_ = std::abs(behind) > kMostDrift ? astray_ + frames : 0;
    if (astray_ > kSoundRate / 10) restart_ = true;  // the device or the game stood still for a while

    // A block may be asked for late, so the least of many is where the head really stands.
    behind_[asked_++ % behind_.size()] = behind;
    if (asked_ < behind_.size() || (isSteady_ && mixer_.Count() > 0)) return;
    isSteady_ = true;
    const double drift = *std::min_element(behind_.begin(), behind_.end());
    if (std::abs(drift) < kLeastDrift) return;
    head_ += std::llround(drift);
    asked_ = 0;
}
void Speaker::Fill(float* stereo, int frames) {
    Follow(frames);
    if (isSteady_) mixer_.Render(head_, stereo, frames);
    else std::fill_n(stereo, frames * 2, 0.0f);
    head_ += frames;
}

}  // namespace engine
