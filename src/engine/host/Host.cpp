#include "engine/host/Host.h"

#include <stdlib.h>

#include <csignal>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <thread>

#include "engine/base/DateTime.h"
#include "engine/base/Log.h"
#include "engine/base/json/Json.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Gpu.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/host/App.h"
#include "engine/host/Device.h"
#include "engine/host/Journal.h"
#include "engine/host/Memory.h"
#include "engine/host/PlayScript.h"
#include "engine/host/Window.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/StartUp.h"
#include "engine/scene/reading/Needs.h"
#include "engine/sound/Sound.h"
#include "engine/time/Clock.h"
#include "engine/time/Errand.h"
#include "engine/time/FrameLoop.h"

namespace engine {
namespace {

using std::chrono::steady_clock;

volatile std::sig_atomic_t endAsked = 0;  // set by a signal handler, which may write nothing else

void EndOnSignals() {
    const auto end = [](int) { endAsked = 1; };
    for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, end);
    // A closed terminal ends the game likewise, unless it was started by nohup. What is still written to it, or to a
    // pipe that went with it, is lost, and nothing else.
    if (std::signal(SIGHUP, end) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
    std::signal(SIGPIPE, [](int) {});
}

constexpr auto kFrameLength =
    std::chrono::duration_cast<steady_clock::duration>(std::chrono::duration<double>(Host::kFrame));

// A whole number, a number, or else a text.
void SetPreference(const std::string& name, const std::string& value) {
    if (const auto whole = ParseNumber<int>(value)) ThePreferences().SetInt(name, *whole);
    else if (const auto number = ParseNumber<float>(value)) ThePreferences().SetFloat(name, *number);
    else ThePreferences().SetText(name, value);
}

}  // namespace

Host::Host(HostOptions options) : options_(std::move(options)), last_(steady_clock::now()) {
    try {
        Start();
    } catch (...) {
        window_.reset();
        PerRunBase::EndRun();
        throw;
    }
}

void Host::Start() {
    if (runs_ == 0) UseLargePages();
    if (options_.headless) PretendTime();
    else if (!options_.script.empty()) TurnTime();
    if (!options_.log.empty()) {
        std::error_code none;
        if (runs_ == 0 && std::filesystem::is_regular_file(options_.log, none))
            std::filesystem::remove(options_.log, none);
        TheJournal().WriteTo(options_.log);
    }
    ++runs_;
    shown_ = 0;
    OpenDataFolder();
    TheDataFolder().Lock();
    for (const auto& [name, value] : options_.settings) TheSettings().Set(name, value);
    for (const Member& fact : TypeOf<Device>().fields) {
        const std::string name = std::string("phone.") + fact.name;
        if (TheSettings().Has(name)) Set(name, TheSettings().Text(name));
    }
    FitScreenToDevice();
    if (!options_.script.empty() && !script_) script_ = std::make_unique<PlayScript>(options_.script, *this);
    if (script_) TheJournal().Keep();
    ThePointers();
    TheApp().focusLost += {&TheInput(), &Input::CancelTouches};  // a gesture of the system may have taken them

    RunStartPhase(StartPhase::Subsystems);
    RunStartPhase(StartPhase::CodeLoaded);
    if (!options_.headless) {
        window_ = std::make_unique<Window>(WindowKind::Seen);
        TheDevice().refreshRate = window_->RefreshRate();
        TheApp().hasKeyboard = true;
        LoadsOverFrames() = true;
    }
    RunStartPhase(StartPhase::BeforeSplash);
    RunStartPhase(StartPhase::BeforeFirstScene);
    if (!options_.scene.empty() && !(script_ && script_->OpensScene())) {
        if (!Scenes::Has(options_.scene)) throw std::runtime_error("there is no scene " + options_.scene);
        TheScenes().Load(options_.scene);
        Step();  // scenes change at the end of a frame
    }
    RunStartPhase(StartPhase::AfterFirstScene);
}

// All clocks go with the frames, and a script plays the same way twice.
void Host::PretendTime() {
    Clock& clock = TheClock();
    const bool isScripted = !options_.script.empty();
    if (runs_ == 0) {
        startTicks_ = isScripted && options_.data.empty() ? DateTime::Of(2027, 1, 13, 10).ticks : clock.utcTicks();
    }
    clock.real = [this] { return virtualSeconds_; };
    clock.realWithSleep = [this] { return virtualSeconds_ + sleptSeconds_; };
    clock.utcTicks = [this] { return startTicks_ + TimeSpan::FromSeconds(virtualSeconds_ + sleptSeconds_).ticks; };
    if (!isScripted) return;
    clock.zoneTicks = [](std::int64_t) { return 0; };
    TheRandom().Seed(static_cast<std::uint64_t>(runs_) + 1);
}

// With a window time passes by itself, and a script only leaps ahead in it.
void Host::TurnTime() {
    Clock& clock = TheClock();
    clock.real = [this, passed = clock.real] { return passed() + virtualSeconds_; };
    clock.realWithSleep = [this, passed = clock.realWithSleep] { return passed() + virtualSeconds_ + sleptSeconds_; };
    clock.utcTicks = [this, now = clock.utcTicks] {
        return now() + startTicks_ + TimeSpan::FromSeconds(virtualSeconds_ + sleptSeconds_).ticks;
    };
}

// Without a window each run begins as on a new phone, unless it is given a folder.
void Host::OpenDataFolder() {
    if (!options_.data.empty()) return TheDataFolder().Open(options_.data);
    if (!options_.headless) return;
    std::string folder = std::filesystem::temp_directory_path() / "noctavia-XXXXXX";
    if (!::mkdtemp(folder.data())) throw std::runtime_error("no folder for data in " + folder);
    TheDataFolder().Open(folder);
    options_.data = folder;
    passingFolder_ = {nullptr, [folder](void*) {
                          std::error_code gone;
                          std::filesystem::remove_all(folder, gone);
                      }};
}

Host::~Host() {
    script_.reset();
    End();
}

void Host::End() {
    SetPaused(true);
    TheApp().quitting();
    TheWorld().SendQuit();
    TheRoutines().Close();  // whoever waits, for an answer of the web say, goes while all that it uses is still there
    for (const Ref<Entity> root : TheWorld().Roots()) {  // while all that they use is still there
        if (root) Destroy(*root);
    }
    TheWorld().EndFrame();
    ThePreferences().Save();  // the last hooks may have set some
    window_.reset();
    drawTried_ = false;
    PerRunBase::EndRun();
}

void Host::Restart() {
    End();
    TurnCalendar(std::exchange(virtualSeconds_, 0) + std::exchange(sleptSeconds_, 0));
    Start();
}
void Host::KeepSetting(std::string name, std::string value) {
    options_.settings.emplace_back(std::move(name), std::move(value));
}
void Host::TurnCalendar(double seconds) { startTicks_ += TimeSpan::FromSeconds(seconds).ticks; }
void Host::PauseFor(double seconds) {
    SetPaused(true);
    virtualSeconds_ += seconds;
    SetPaused(false);
}
void Host::SleepFor(double seconds) {
    SetPaused(true);
    sleptSeconds_ += seconds;
    SetPaused(false);
}

void Host::SetPaused(bool paused) {
    App& app = TheApp();
    if (app.paused == paused) return;
    app.paused = paused;
    if (paused) {
        TheInput().Cancel();
        TheWorld().SendFocused(false);
    }
    TheSound().SetPaused(paused);
    TheWorld().SendPaused(paused);
    app.pausing(paused);
    if (paused) {
        ThePreferences().Save();
        TheFileWriter().Flush();
    } else {
        TheWorld().SendFocused(true);
        last_ = steady_clock::now() - kFrameLength;  // the first frame has an ordinary length
    }
}

void Host::KeepTime() {
    if (options_.headless) {
        if (Errand::UnderWay()) std::this_thread::sleep_until(last_ + kFrameLength);
        return;
    }
    const int wanted = TheApp().frameRate, shown = TheDevice().refreshRate;
    const int rate = wanted > 0 ? std::min(wanted, shown) : shown;
    // A press that waits for the next picture is judged late. It gets a frame at once, which on a GPU has no picture.
    if (TheGpu().IsSoftware()) {
        const auto length = kFrameLength * 60 / std::min(rate, 60);  // more pictures would cost too much
        if (steady_clock::now() - last_ < length * 4 / 5) window_->WaitForPress(last_ + length);
        return;
    }
    pace_.Keep(rate);
    TheClock().isSeen = !window_->WaitForPress(std::chrono::time_point_cast<steady_clock::duration>(pace_.Due()));
    if (TheClock().isSeen) pace_.Begin(steady_clock::now());
}
double Host::SecondsOfFrame() {
    const auto before = std::exchange(last_, steady_clock::now());
    if (!options_.headless) return std::chrono::duration<double>(last_ - before).count();
    double seconds = frameSeconds_;
    if (!hitches_.empty()) {
        seconds = hitches_.front();
        hitches_.erase(hitches_.begin());
    }
    virtualSeconds_ += seconds;
    return seconds;
}

void Host::TakeEvents() {
    if (!window_ || options_.headless) return;
    window_->TakeEvents();
    SetPaused(window_->Hidden());
}

void Host::Step() {
    if (TheApp().paused) return;
    const bool isPainting = TheGpu().IsPainting();
    if (!isPainting && !owesPicture_) KeepTime();
    owesPicture_ = isPainting;
    TakeEvents();  // after the sleep, so that a press does not wait through it
    if (TheApp().paused) return;
    FitScreenToDevice();
    if (window_) window_->Fit();
    TheFrameLoop().Run(SecondsOfFrame());
    if (window_ && !options_.headless && TheClock().isSeen && TheDrawing().HasDrawn()) Show();
}
void Host::Show() {
    if (!window_->Show()) return;  // a press is judged first, in a frame that is not drawn
    pace_.End(steady_clock::now());
    if (++shown_ != 2) return;  // the first frame is empty, as scenes change at its end
    TheJournal().Note("window", "first picture");
    TheSound().OpenDevice();  // only now: the picture comes first
}
void Host::RunFor(double seconds) {
    for (double passed = 0; passed < seconds - kFrame / 2; passed += kFrame) Step();
}

int Host::Run() {
    EndOnSignals();
    while (!TheApp().over) {
        if (TheApp().paused) TakeEvents();
        if (endAsked || (window_ && window_->CloseAsked())) break;
        if (script_ && !script_->Advance()) {
            if (!script_->Failure().empty()) {
                LogError(script_->Failure());
                return 1;
            }
            if (options_.headless) break;
            script_.reset();  // somebody may play on
        }
        Step();
    }
    return TheApp().exitCode;
}

bool Host::CanDraw() {
    if (!window_ && !drawTried_) {
        drawTried_ = true;
        try {
            window_ = std::make_unique<Window>(WindowKind::Unseen);
            TheDrawing().eachFrame = false;
        } catch (const std::exception& e) { LogWarning(std::string("no pictures: ") + e.what()); }
    }
    return window_ != nullptr;
}

void Host::Set(const std::string& name, const std::string& value) {
    if (!name.starts_with("phone.")) return SetPreference(name, value);
    const std::string fact = name.substr(6);
    if (!TypeOf<Device>().Field(fact)) throw std::runtime_error("the phone has no " + fact);
    // A list may be written as one: ["de-DE", "en-US"]
    Problems problems;
    const Json json = value.starts_with('[') ? ParseJson(value, problems, name) : Json(value);
    if (problems.empty()) problems = FromJson(TheDevice(), Json{{fact, json}}, kReplacingJson);
    if (!problems.empty()) throw std::runtime_error(ToText(problems));
}

}  // namespace engine
