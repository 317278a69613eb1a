#pragma once
#include "engine/scene/Component.h"

namespace game {

class SplashSceneUGUI;

// The boot chain: brings every service of the game up, in a fixed order, while the splash screen shows how far it is.
// Each step is a funnel event. A step that fails shows its message and a retry button, which runs that step again.
//
// A feature that has something to start adds a line to BootServices.cpp. docs/start.md has the whole way.
class GameInitializer : public engine::Component {
public:
    engine::Ref<SplashSceneUGUI> splashScreen;
    float fetchConfigTimeout = 5;  // seconds, where the build insists on remote configuration
    std::string loadingState;      // what a player who leaves meanwhile was waiting for

    static float dataProgress();  // 0 to 1
    static bool accessGame();     // the game has been entered in this run

    void OnRetryButtonClicked();
    void CheckAndLogFN(const std::string& eventName, bool isFinalStep = false);
    static void SetupAndStartEnhanceLoading();  // the whole game as a loading graph; the boot chain does not use it
    // For a build that starts in safe mode: the songs it comes with, in place of both song lists. Answers whether the
    // main list is wanted as well.
    static engine::Task<bool> LoadSonglistSafeMode();
    static void LogGameOpenError(const std::string& loadingStep, const std::string& error);
    DESCRIBED(GameInitializer, splashScreen, fetchConfigTimeout, OnRetryButtonClicked)

private:
    // What a step throws to stop the chain with a message of its own.
    struct Stopped : std::runtime_error {
        using runtime_error::runtime_error;
    };
    void OnFirstFrame() override;
    void OnAppPaused() override;

    engine::Routine Run();
    engine::Task<> AwaitRetry(std::string message);
    void UpdateStepProgress() const;
    engine::Wait Advance() const;  // one unit of progress, then the next frame
    engine::Routine CreepWhile(std::function<bool()> isWaiting, float upTo);

    // --- the steps, in their order
    engine::Routine Init();
    engine::Routine FetchForcedRemoteConfig();
    engine::Routine WaitingGeoLocationAndFirebaseRemoteConfig();
    engine::Routine SetUpLocalization();
    engine::Routine StartTestsAndAds();
    engine::Routine LoadTutorialSongList();
    engine::Routine LoadMainSongList();
    engine::Routine LoadLevelConfig();
    engine::Routine StepLoadConfigSongPack();
    engine::Routine StepArtistDiscoveryConfig();
    engine::Routine StartServices();
    engine::Routine FinalStep();
    engine::Routine AccessGame();

    double startTime = 0;  // real seconds
    double lastTime = 0;   // game time of the last funnel event
    std::string lastStep = "Splash_screen";
    bool isCounted_ = false;                     // a start counts once, however often a step is tried again
    std::optional<engine::TaskSource<>> retry_;  // while the button is shown
};

}  // namespace game
