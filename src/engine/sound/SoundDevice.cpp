#include "engine/sound/SoundDevice.h"

#include <SDL.h>
#include <pthread.h>
#include <stdlib.h>

#include <mutex>
#include <thread>

#include "engine/base/AtLoad.h"
#include "engine/base/ThreadErrors.h"
#include "engine/sound/Take.h"

namespace engine {
namespace {
constexpr std::chrono::milliseconds kGlance(100);    // from one look whether it is still there to the next
constexpr std::chrono::milliseconds kLastWait(500);  // for it to close: one that hangs is closed by the system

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

// SDL 3, which serves as SDL 2 on newer systems, plays on without a device. Only its list of them tells.
bool IsThere(SDL_AudioDeviceID device) {
    SDL_version sdl;
    SDL_GetVersion(&sdl);
    if (sdl.patch >= 50 && SDL_GetNumAudioDevices(0) == 0) return false;
    return SDL_GetAudioDeviceStatus(device) != SDL_AUDIO_STOPPED;
}
}  // namespace

struct SoundDevice::Shared {
    std::atomic<bool> opened = false, gone = false;
    std::string driver, error;
    int block = 0;
    std::mutex door;  // held while a block is made, and never while SDL is called
    Fill fill;

    void Run(const std::future<void>& use);
    SDL_AudioDeviceID Open();
};

SoundDevice::SoundDevice(const std::string& driver) : shared_(std::make_shared<Shared>()) {
    shared_->driver = driver;
    std::packaged_task<void()> run([shared = shared_, use = use_.get_future()] { shared->Run(use); });
    closed_ = run.get_future();
    std::thread(std::move(run)).detach();
}
SoundDevice::~SoundDevice() {
    Play(nullptr);
    if (Gone()) return;
    use_ = {};
    closed_.wait_for(kLastWait);
}

bool SoundDevice::Opened() const { return shared_->opened; }
bool SoundDevice::Gone() const { return shared_->gone; }
const std::string& SoundDevice::Driver() const { return shared_->driver; }
int SoundDevice::Block() const { return shared_->block; }
const std::string& SoundDevice::Error() const { return shared_->error; }
void SoundDevice::Play(Fill fill) {
    const std::lock_guard lock(shared_->door);
    shared_->fill = std::move(fill);
}

void SoundDevice::Shared::Run(const std::future<void>& use) {
    static std::mutex only;  // SDL has one driver at a time: the next device waits until the last one is closed
    const std::lock_guard lock(only);
    const ThreadErrors errors;
    if (const SDL_AudioDeviceID device = Open()) {
        opened = true;
        while (use.wait_for(kGlance) == std::future_status::timeout && IsThere(device)) {}
    } else {
        error = SDL_GetError();
    }
    gone = true;
    SDL_AudioQuit();  // closes it, too
}
// Not by SDL_InitSubSystem, whose counts are the main thread's.
SDL_AudioDeviceID SoundDevice::Shared::Open() {
    if (SDL_AudioInit(driver.empty() ? nullptr : driver.c_str()) != 0) return 0;
    driver = SDL_GetCurrentAudioDriver();
    // What is heard comes later by a block, too. A server keeps ahead by itself, so its blocks can be short; a device
    // without one has no more than two.
    block = driver == "pulseaudio" ? 256 : 512;
    SDL_AudioSpec wanted{};
    wanted.freq = kSoundRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = static_cast<Uint16>(block);
    wanted.userdata = this;
    wanted.callback = [](void* self, Uint8* out, int bytes) {
        auto& shared = *static_cast<Shared*>(self);
        const std::lock_guard lock(shared.door);
        if (!shared.fill) return void(std::fill_n(out, bytes, 0));
        shared.fill(reinterpret_cast<float*>(out), bytes / static_cast<int>(2 * sizeof(float)));
    };
    const SDL_AudioDeviceID device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (device) SDL_PauseAudioDevice(device, 0);
    return device;
}

}  // namespace engine
