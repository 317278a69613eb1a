#pragma once
#include "engine/host/HostOptions.h"
#include "engine/time/PicturePace.h"

namespace engine {

class PlayScript;
class Window;

// Runs the game: makes a run, gives it frames, ends it. Without a window frames have a fixed length and follow each
// other as fast as they can. A test may start one run after another:
//
//     Host host({.headless = true, .scene = "samples/Sample"});
//     host.RunFor(0.5);
class Host {
public:
    explicit Host(HostOptions options);
    ~Host();  // pauses, tells all that it is over, and ends the run
    Host(const Host&) = delete;
    Host& operator=(const Host&) = delete;

    int Run();  // until somebody quits; the exit code
    void Step();
    void RunFor(double seconds);
    void SetPaused(bool paused);  // no frame runs meanwhile
    // For play scripts: a pause of so many seconds, of which only the clocks know.
    void PauseFor(double seconds);
    void SleepFor(double seconds);  // the device sleeps, and the app is paused
    void TurnCalendar(double seconds);
    // How the frames without a window go on: each takes so many seconds, but first these take their own.
    void SetFrames(double seconds) { frameSeconds_ = seconds; }
    void Hitch(std::vector<double> seconds) { hitches_ = std::move(seconds); }
    void Restart();                                         // a new run on the same data
    void KeepSetting(std::string name, std::string value);  // for the runs to come
    // Pictures without a window need a context, made when one is first asked for. False where there can be none.
    bool CanDraw();
    // "phone.network" and the like are facts of the phone, all else is a preference. Throws for what makes no sense.
    static void Set(const std::string& name, const std::string& value);

    static constexpr double kFrame = 1 / 60.0;  // without a window, unless a script says otherwise

private:
    using Instant = std::chrono::steady_clock::time_point;
    void Start();
    void End();
    void PretendTime();
    void TurnTime();
    void OpenDataFolder();
    void TakeEvents();
    void Show();
    void KeepTime();  // waits for the next frame where that is due
    double SecondsOfFrame();

    HostOptions options_;
    std::shared_ptr<void> passingFolder_;  // deletes the data folder of a run that was given none
    std::unique_ptr<Window> window_;
    std::unique_ptr<PlayScript> script_;
    Instant last_;
    PicturePace pace_;             // where a GPU draws
    double virtualSeconds_ = 0;    // that passed in this run; with a window only those that a script leapt over
    double sleptSeconds_ = 0;      // in which the device slept
    std::int64_t startTicks_ = 0;  // the calendar at its start; with a window how far it was turned before
    double frameSeconds_ = kFrame;
    std::vector<double> hitches_;
    int runs_ = 0;
    int shown_ = 0;  // frames that this run has shown
    bool drawTried_ = false;
    bool owesPicture_ = false;  // the last frame was not drawn, as the one before was still being painted
};

}  // namespace engine
