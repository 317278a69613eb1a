#include "engine/host/Host.h"

#include <SDL.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "engine/base/AtLoad.h"
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/TextRenderer.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"
#include "engine/host/App.h"
#include "engine/host/Device.h"
#include "engine/host/Window.h"
#include "engine/input/Input.h"
#include "engine/input/Pointer.h"
#include "engine/scene/World.h"
#include "engine/space/BoxCollider.h"
#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"
#include "engine/time/Workers.h"

using namespace engine;

namespace {

struct Witness : Component, IPointerClick {
    void OnFrame() override { ++frames; }
    void OnAppPaused() override { Log("paused"); }
    void OnAppFocused(bool focused) override { Log(focused ? "focused" : "unfocused"); }
    void OnAppQuit() override { Log("quit"); }
    void OnDestroyed() override { Log("destroyed"); }
    void OnPointerClick(const PointerEvent& event) override {
        Owner().GetOrAdd<TextRenderer>().text = "clicked " + std::to_string(std::lround(event.press.world.x));
    }
    int frames = 0;
    DESCRIBED(Witness)
};
AT_LOAD(RegisterType<Witness>());

std::string OwnPlace(const char* name) {  // others may run the same test now
    return testing::TempDir() + "noctavia-test-" + std::to_string(::getpid()) + name;
}

int Play(const std::string& lines) {
    const std::string file = OwnPlace(".play");
    // The engine alone knows nothing of the services that the game's resources name for the start.
    std::ofstream(file) << lines << "\nallow error \"config/Services\"";
    Host host({.headless = true, .script = file});
    Create("Camera").Add<Camera>();
    Entity& button = Create("Button");
    button.SetPosition({2, 1, 0});
    button.Add<BoxCollider>();
    button.Add<Witness>();
    return host.Run();
}

TEST(HostTest, OneRunFollowsAnother) {
    for (int run = 0; run < 2; ++run) {
        LogCapture log;
        Host host({.headless = true});
        Witness& witness = Create("Witness").Add<Witness>();
        host.RunFor(0.5);
        EXPECT_EQ(witness.frames, 30);
        EXPECT_NEAR(TheClock().Real(), 0.5, 1e-9);
    }
}

TEST(HostTest, APauseStopsFramesAndComesBeforeTheEnd) {
    std::string lines;
    {
        Host host({.headless = true});
        LogEvent() += [&](const LogLine& line) { lines += line.text + " "; };
        Witness& witness = Create("Witness").Add<Witness>();
        host.Step();
        host.SetPaused(true);
        host.RunFor(1);
        EXPECT_EQ(witness.frames, 1);
        host.SetPaused(false);
        host.Step();
        EXPECT_EQ(witness.frames, 2);
    }
    EXPECT_EQ(lines, "unfocused paused focused unfocused paused quit destroyed ");
}

// The first frame closes the terminal; whoever started the game by nohup plays on.
struct Terminal : Component {
    void OnFrame() override {
        std::raise(SIGHUP);
        TheApp().over = ++frames == 5;
    }
    int frames = 0;
    DESCRIBED(Terminal)
};
AT_LOAD(RegisterType<Terminal>());

TEST(HostDeathTest, AClosedTerminalEndsTheRunWithItsFarewell) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto play = [](void (*hangUp)(int)) {
        std::signal(SIGHUP, hangUp);
        int frames = 0;
        {
            Host host({.headless = true});
            Create("Witness").Add<Witness>();
            const Terminal& terminal = Create("Terminal").Add<Terminal>();
            host.Run();
            frames = terminal.frames;
        }
        std::exit(frames);
    };
    EXPECT_EXIT(play(SIG_DFL), testing::ExitedWithCode(1), "quit");
    EXPECT_EXIT(play(SIG_IGN), testing::ExitedWithCode(5), "quit");
}

TEST(HostTest, TheScreenIsThatOfThePhone) {
    Host host({.headless = true, .settings = {{"phone.coveredTop", "90"}, {"phone.network", "None"}}});
    EXPECT_EQ(TheDevice().network, Network::None);
    EXPECT_EQ(TheScreen().safeArea, (Rect{0, 0, 1080, 2250}));
    TheDevice().orientation = Orientation::Landscape;
    host.Step();
    EXPECT_EQ(TheScreen().Size(), Vec2(2340, 1080));
    EXPECT_EQ(TheScreen().safeArea, (Rect{90, 0, 2250, 1080}));
}

TEST(HostTest, PreferencesLastAsLongAsTheirFolder) {
    const std::string folder = OwnPlace("-data");
    Host({.headless = true, .data = folder}).Set("volume", "7");
    {
        Host again({.headless = true, .data = folder});
        EXPECT_EQ(ThePreferences().Int("volume"), 7);
    }
    std::filesystem::remove_all(folder);
    Host elsewhere({.headless = true});
    EXPECT_FALSE(ThePreferences().Has("volume"));
}

TEST(HostTest, OnlyOneCopyRunsOnADataFolder) {
    const Host host({.headless = true});
    DataFolder second;
    second.Open(TheDataFolder().Path());
    EXPECT_THROW(second.Lock(), std::runtime_error);
}

TEST(HostTest, AMissingFirstSceneEndsTheRun) {
    EXPECT_THROW(Host({.headless = true, .scene = "Nowhere"}), std::runtime_error);
}

TEST(HostTest, FramesWaitForWorkers) {
    Host host({.headless = true});
    const auto work = TheWorkers().Run([] { std::this_thread::sleep_for(std::chrono::milliseconds(100)); });
    host.RunFor(0.3);  // takes no time by itself
    EXPECT_TRUE(work.Done());
}

TEST(HostTest, APressThatEndsTheWaitIsSeenByTheNextFrame) {
    using namespace std::chrono_literals;
    const Host host({.headless = true});
    Window window(WindowKind::Unseen);
    const auto begun = std::chrono::steady_clock::now();
    window.WaitForPress(begun + 5ms);
    SDL_Event press{.type = SDL_KEYDOWN};
    press.key.keysym.scancode = SDL_SCANCODE_D;
    SDL_PushEvent(&press);
    window.WaitForPress(begun + 60s);
    EXPECT_LT(std::chrono::steady_clock::now() - begun, 30s);
    window.TakeEvents();
    TheFrameLoop().Run(0.01);
    EXPECT_TRUE(TheInput().Down(Key::D));
}

// What SDL makes of it when the compositor takes a finger, and that finger comes down again later.
TEST(HostTest, AFingerThatTheSystemTookClicksNothing) {
    const Host host({.headless = true});
    Window window(WindowKind::Unseen);
    const auto push = [](Uint32 type, SDL_FingerID finger, float pressure) {
        SDL_Event event{.type = type};
        event.tfinger.fingerId = finger;
        event.tfinger.x = event.tfinger.y = 0.5f;
        event.tfinger.pressure = pressure;
        SDL_PushEvent(&event);
    };
    const auto phase = [&] {
        window.TakeEvents();
        TheFrameLoop().Run(0.01);
        return TheInput().Touches().front().phase;
    };
    push(SDL_FINGERDOWN, 0, 1);
    EXPECT_EQ(phase(), TouchPhase::Began);
    push(SDL_FINGERUP, 0, 1);
    push(SDL_FINGERDOWN, 0, 1);
    EXPECT_EQ(phase(), TouchPhase::Canceled);
    EXPECT_EQ(phase(), TouchPhase::Stationary);
    push(SDL_FINGERUP, 0, 0);  // two thumbs take turns within a frame
    push(SDL_FINGERDOWN, 0, 1);
    EXPECT_EQ(phase(), TouchPhase::Ended);
}

// SDL's driver without a display server has one display of 1024 by 768, and windows that do as they are told.
TEST(HostTest, ATurnedWindowStaysOnItsDisplayAndFindsBack) {
    const Host host({.headless = true});
    ::setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Window window(WindowKind::Seen);
    ::unsetenv("SDL_VIDEODRIVER");
    SDL_Window* shown = SDL_GL_GetCurrentWindow();
    int x = 0;
    SDL_SetWindowPosition(shown, 1, 1);
    SDL_GetWindowPosition(shown, &x, nullptr);
    if (x != 1) GTEST_SKIP() << "the display that SDL 3 pretends moves no window";
    const auto turn = [&](Orientation orientation, bool fullscreen = false) {
        TheDevice().orientation = orientation;
        Window::SetFullscreen(fullscreen);
        for (int frame = 0; frame < 4; ++frame) {  // what the desktop says of the window comes in between
            window.TakeEvents();
            FitScreenToDevice();
            window.Fit();
        }
        SDL_Rect place;
        SDL_GetWindowPosition(shown, &place.x, &place.y);
        SDL_GetWindowSize(shown, &place.w, &place.h);
        return std::array{place.x, place.y, place.x + place.w, place.y + place.h};
    };
    const auto put = [&](const std::array<int, 4>& place) {
        SDL_SetWindowSize(shown, place[2] - place[0], place[3] - place[1]);
        SDL_SetWindowPosition(shown, place[0], place[1]);
    };
    const std::array across{41, 166, 983, 601}, middle{349, 30, 675, 737}, display{0, 0, 1024, 768};
    const struct {
        const char* what;
        std::array<int, 4> before, after;
    } cases[]{
        {"at the right edge", {690, 20, 1016, 727}, {690, 20, 1016, 727}},
        {"made smaller, and half beyond the lower edge", {30, 600, 270, 900}, {30, 600, 270, 900}},
        {"on a display that is gone", {2000, 20, 2326, 727}, middle},
        {"larger than the display", {0, 0, 459, 994}, middle},
    };
    for (const auto& [what, before, after] : cases) {
        put(before);
        for (int round = 0; round < 2; ++round) {
            EXPECT_EQ(turn(Orientation::Landscape), across) << what;
            turn(Orientation::Landscape, true);
            EXPECT_EQ(turn(Orientation::Portrait), after) << what;
        }
        put(display);  // the desktop's own full screen, which the game only sees by the size
        EXPECT_EQ(turn(Orientation::Portrait), display) << what;
        EXPECT_EQ(turn(Orientation::Landscape), display) << what;
        put(after);
        EXPECT_EQ(turn(Orientation::Landscape), across) << what;
        EXPECT_EQ(turn(Orientation::Portrait), after) << what;
    }
}

TEST(HostTest, ScriptsPlayAndSayWhatFailed) {
    const struct {
        const char *lines, *failure;
    } cases[] = {
        {"wait Witness\ntap Button\nexpect text \"clicked 2\"\nquit", nullptr},
        {"tap 540 1170 # the middle\nexpect text clicked", "2: expect text clicked: seen are only: "},
        {"run 0.1\nwait Nobody 1", "2: wait Nobody 1: not there after 1 s"},
        {"expect log \"never said\"", "1: expect log never said: no such line"},
        {"set phone.languages [\"de-DE\",\"en-US\"]", nullptr},
        {"set phone.legs 2", "1: set phone.legs 2: the phone has no legs"},
        {"touch 1 sideways 0 0", "1: touch 1 sideways 0 0: a finger goes down, move or up"},
        {"expect error \"never logged\"", "1: expect error never logged: no such error"},
        {"wait Witness\nexpect no Witness", "2: expect no Witness: but there is"},
        {"wait Witness\nfocus lost\nexpect value Button position.x 2\nexpect value Button name Door",
         "4: expect value Button name Door: it is Button"},
        {"set volume 7\nrestart\nexpect no Witness\ncalendar 1d\npause 5m\nseed 3\nkey Escape", nullptr},
        {"tap Nobody", "1: tap Nobody: not there after 10 s"},
        {"wait Witness\nrepeat 2\npause 1m\nend\nexpect log unfocused unfocused", nullptr},
    };
    for (const auto& [lines, failure] : cases) {
        LogCapture log;
        EXPECT_EQ(Play(lines), failure ? 1 : 0) << lines;
        if (failure) EXPECT_TRUE(log.Has(failure)) << lines << "\n" << log.lines.back().text;
    }
    EXPECT_THROW(Play("dance"), std::runtime_error);
    EXPECT_THROW(Play("repeat 2\nrun 1"), std::runtime_error);
    std::filesystem::remove(OwnPlace(".play"));
}

}  // namespace
