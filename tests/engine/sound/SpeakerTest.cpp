#include <fcntl.h>
#include <signal.h>
#include <stdlib.h>
#include <sys/ioctl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "SoundTest.h"
#include "engine/base/Log.h"

using namespace engine;

namespace {

// A device that writes what it is given into a file, or into a pipe, and is lost when nobody reads that any more.
struct SpeakerTest : SoundTest {
    const std::string device = testing::TempDir() + "device";
    SpeakerTest() {
        ::setenv("SDL_AUDIODRIVER", "disk", 1);
        ::setenv("SDL_DISKAUDIOFILE", device.c_str(), 1);
    }
    ~SpeakerTest() override { std::filesystem::remove(device); }

    // Frames as long as they take.
    template <class F>
    static bool RunUntil(F isTrue) {
        using Clock = std::chrono::steady_clock;
        const auto begin = Clock::now();
        for (auto last = begin; !isTrue();) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            const auto now = Clock::now();
            TheFrameLoop().Run(std::chrono::duration<double>(now - std::exchange(last, now)).count());
            if (now - begin > std::chrono::seconds(20)) return false;
        }
        return true;
    }
    float LastHeard() const {
        std::ifstream file(device, std::ios::binary | std::ios::ate);
        const auto end = static_cast<std::int64_t>(file.tellg()) / 8 * 8;
        float left = 0;
        if (end > 0) file.seekg(end - 8).read(reinterpret_cast<char*>(&left), sizeof left);
        return left;
    }
};

TEST_F(SpeakerTest, ALostDeviceComesBackAndTheSongIsStillInTime) {
    LogCapture log;
    ::signal(SIGPIPE, SIG_IGN);
    ASSERT_EQ(::mkfifo(device.c_str(), 0600), 0);
    const int reader = ::open(device.c_str(), O_RDONLY | O_NONBLOCK);
    constexpr double kLength = 30;
    source.SetClip(Ramp(kLength));
    TheSound().OpenDevice();
    source.Play();
    char byte = 0;
    ASSERT_TRUE(RunUntil([&] { return ::read(reader, &byte, 1) == 1; }));
    ::close(reader);
    ASSERT_TRUE(RunUntil([&] { return log.Has("the sound device is gone"); }));

    std::filesystem::remove(device);
    ASSERT_TRUE(RunUntil([&] { return LastHeard() > 0; }));
    EXPECT_NEAR(LastHeard() * kLength, source.Time(), 0.2);
}

// A pipe holds up whoever opens it until somebody reads, and whoever writes once it is full.
TEST_F(SpeakerTest, AServerThatHangsHoldsUpNeitherTheEndNorTheNextRun) {
    ::signal(SIGPIPE, SIG_IGN);
    ASSERT_EQ(::mkfifo(device.c_str(), 0600), 0);
    const auto play = [](const auto& isEnough) {
        AudioSource& song = Create("song").Add<AudioSource>();
        song.SetClip(Ramp(30));
        TheSound().OpenDevice();
        song.Play();
        EXPECT_TRUE(RunUntil(isEnough));
        const auto begin = std::chrono::steady_clock::now();
        PerRunBase::EndRun();
        EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(5));
    };
    play([frames = 0]() mutable { return ++frames == 10; });
    const int reader = ::open(device.c_str(), O_RDONLY | O_NONBLOCK);
    play([&, held = 0]() mutable {
        return ::ioctl(reader, FIONREAD, &held) == 0 && held == ::fcntl(reader, F_GETPIPE_SZ);
    });
    std::filesystem::remove(device);
    ::close(reader);
    play([&] { return LastHeard() > 0; });
}

}  // namespace
