/*
 * Takes the game from its first frame to its first screen through a chain of steps, each a
 * coroutine that Run awaits in turn. Configuration comes first, then the A/B tests that may
 * redirect the tables, then the tables, the services and the way in. A step that throws puts a
 * message and a retry button on the splash screen, and a click starts that same step again from
 * its beginning. The steps share the units of the loading bar, and the name of the last logged
 * step serves the reports of errors and of pauses.
 */
#include "game/app/boot/GameInitializer.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "game/ads/AdsHelperV2.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/app/GameSettingInitial.h"
#include "game/app/SceneManager.h"
#include "game/app/boot/BootServices.h"
#include "game/app/boot/CMPWrapper.h"
#include "game/app/boot/LazyConfigLoader.h"
#include "game/app/boot/SplashSceneUGUI.h"
#include "game/app/boot/StartUpChecks.h"
#include "game/assets/files/FileUtilities.h"
#include "game/assets/loading/EnhanceLoadingLoader.h"
#include "game/audio/AudioDeviceDetector.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/FireBaseConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/composition/ScenesRootLifetimeScope.h"
#include "game/kit/flags/RemoteConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/sdk/LogV2Helper.h"
#include "game/sdk/SQLiteService.h"
#include "game/songs/loading/SongManager.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

using Stage = BootServices::Stage;

// With 70 units, 28 make 0.4 of the bar. A limit of 0.85 lies at 59.5 units, so creeping ends at
// 60.
constexpr float totalSteps = 70;      // units of the bar
constexpr float kConfigPatience = 5;  // seconds; after that the game begins with the configuration it has
constexpr float kScopePatience = 10;  // the fetch that the game's scope waits for has ended by then
// At 60 frames a second, a full wait of 5 seconds has 300 frames and moves the bar by 13 units.
constexpr int kFramesForAUnit = 22;   // how many frames the bar takes for a unit while the chain only waits

// Kept outside the object because dataProgress and accessGame are static. A retry does not reset
// it, so the bar does not fall back.
struct Progress {
    int dataStep = 0;
    bool accessGame = false;
};
engine::PerRun<Progress> progress;

engine::Preferences& Preferences() { return engine::ThePreferences(); }
double Now() { return engine::TheClock().Real(); }

// True until so much frame time has passed. A paused game waits for nothing.
std::function<bool()> ForSeconds(float seconds) {
    // The end is fixed when the function is made, not when it is first asked, so make it right
    // before the wait. Made at 12 with 5 seconds, it answers true until 17.
    return [end = engine::TheClock().unscaledTime + seconds] { return engine::TheClock().unscaledTime < end; };
}

bool IsCountryPending() { return GeoLocationManager::Instance().waitingRequest; }

// fetchCompleteOK says here that the fetch has ended, not that it brought anything.
bool IsConfigPending() { return IsCountryPending() || !FireBaseConfigManager::Instance().fetchCompleteOK; }

std::string FetchFailure() {
    // The connection is asked once, so the log and the player's message agree on the cause.
    const bool isOnline = DeviceUtils::HasInternet();
    LogV2::LogWarning(isOnline ? "[InitializeGame] Failed to load remote config"
                               : "[InitializeGame] No internet connection");
    return LocalizationData::Get(isOnline ? "start.fetch_failed" : "start.offline");
}

void CountStart() {
    // The value goes from missing (-1) to 0 at the first start and to 1 at the second, where it
    // stays. The session number grows at each counted start.
    const int isNewUser = Preferences().Int(GameConst::IS_NEW_USER, -1);
    if (isNewUser < 1) Preferences().SetInt(GameConst::IS_NEW_USER, isNewUser + 1);
    Preferences().SetInt("session_id", Preferences().Int("session_id") + 1);
    Preferences().Save();
}

// The player's option of AB_TEST_SONGDATA brings sheets of its own, which are cached under names of their own.
void SetConfigAbTest() {
    GameConfigModel& config = ConfigManager::Instance().GameConfigs();
    // A reference, so clearing it below changes the manager's own mark as well.
    bool& isFetched = FireBaseConfigManager::Instance().fetchCompleteOK;
    if (!config.getFrebase) {
        LogV2::Log("getFrebase = False");
        isFetched = false;
    }
    AbtestController& tests = AbtestController::Instance();
    // The redirects below append to file names, so they must not run twice. Without this return, a
    // repeated step could add the suffix again.
    if (tests.init) return;
    // A fetch that failed has ended, too, but has brought no tests to draw from.
    tests.RunAbSystem(isFetched && RemoteConfigManager::Instance().HasCached());

    const AbTestModel* test = tests.GetModelAb("AB_TEST_SONGDATA");
    // A negative option means that the player has none in this test, and the usual links stay.
    if (!test || test->focusOp < 0) return;
    const auto option = static_cast<std::size_t>(test->focusOp);
    const auto options = FileUtilities::JsonDeserialize<std::vector<AbConfigUrlModel>>(test->dataJsonStr);
    // The option indexes two lists, the links and the event names, and has to exist in both.
    // Option 2 needs at least three entries in each.
    if (!options || option >= options->size() || option >= test->eventName.size()) {
        return LogV2::Log("Error: array ABtest songlist");
    }
    const AbConfigUrlModel& links = (*options)[option];
    const auto redirect = [&](std::string& link, const std::string& to, std::string& file) {
        link = to;
        // The suffix keeps the option's cache apart from the usual one: a file named songs becomes
        // songs_B when the option's event name is B.
        file += "_" + test->eventName[option];
    };
    redirect(config.ConfigSongData_Link, links.songDataUrl, config.FILE_LOCAL_CONFIG_SONGDATA);
    redirect(config.ConfigDailyReward_Link, links.dailyBonusDataUrl, config.FILE_LOCAL_CONFIG_DAILY_REWARD);
    redirect(config.ConfigUserLevel_Link, links.levelDataUrl, config.FILE_LOCAL_CONFIG_LEVEL);
    redirect(config.ConfigLevelReward_Link, links.levelRewardDataUrl, config.FILE_LOCAL_CONFIG_LEVEL_REWARD);
    redirect(config.ConfigQuest_Link, links.questDataUrl, config.FILE_LOCAL_CONFIG_QUEST);
    LogV2::Log("[GameInitializer] ABtest: AB_TEST_SONGDATA = " + std::to_string(option) +
               " url = " + links.songDataUrl);
}

void LogReferrerOnce() {
    constexpr const char* kLogged = "REFERER_LOGED_EVENT";
    const std::string source = Preferences().Text("REFERER_SOURCE");
    // An empty source leaves the mark unset, so a source that is stored later can still be logged
    // at another start.
    if (source.empty() || Preferences().Int(kLogged) != 0) return;
    AnalyticsHelper::LogNormalAnalytic("ReferrerSource", "ReferrerSource", source);
    Preferences().SetInt(kLogged, 1);
}

void LogLoadingResult(double since, const char* result) {
    AnalyticsHelper::LogLoadingResult(AnalyticsHelper::LoadingType::initial_loading, "init_loading", "init_loading",
                                      static_cast<float>(Now() - since), result);
}

}  // namespace

// ---------------------------------------------------------------- the chain

void GameInitializer::OnFirstFrame() {
    // Taken before anything else, so the total loading time includes the checks below and any wait
    // for free space.
    startTime = Now();
    StartUpChecks::CapScreenWidth();
    StartUpChecks::WarnOfFullStorage();
    // The splash screen must be ready before the chain runs, as the steps report their progress
    // and failures to it.
    splashScreen->Initialize();
    StartStep(Run());
}

engine::Routine GameInitializer::Run() {
    // The order is binding, since later steps use what earlier ones have set up. A step can run
    // more than once, so whatever may happen only once in it needs a guard, as CountStart has in
    // Init.
    constexpr std::array kSteps{&GameInitializer::Init,
                                &GameInitializer::WaitingGeoLocationAndFirebaseRemoteConfig,
                                &GameInitializer::SetUpLocalization,
                                &GameInitializer::StartTestsAndAds,
                                &GameInitializer::LoadTutorialSongList,
                                &GameInitializer::LoadMainSongList,
                                &GameInitializer::LoadLevelConfig,
                                &GameInitializer::StepLoadConfigSongPack,
                                &GameInitializer::StepArtistDiscoveryConfig,
                                &GameInitializer::StartServices,
                                &GameInitializer::FinalStep};
    // Stands outside the loop, so a retry does not repeat it.
    co_await StartUpChecks::CheckFreeSpace(LifeToken());
    for (std::size_t step = 0; step < kSteps.size();) {
        std::string message;
        try {
            co_await (this->*kSteps[step])();
            // Reached only when the step has ended without an exception; otherwise the index stays
            // and the loop repeats the step.
            ++step;
            continue;
        } catch (const engine::Cancelled&) { throw; } catch (const Stopped& stop) {
            // Stopped already carries a text for the player and is an expected halt, so it is not
            // reported as an error. Cancelled is passed on above, because it ends the chain and
            // must not lead to a retry button.
            message = stop.what();
        } catch (const std::exception& error) {
            LogV2::LogError(LogV2Type::LOG_CONFIG, lastStep + ": " + error.what(), true);
            LogGameOpenError(lastStep, error.what());
            LogLoadingResult(startTime, "fail");
            message = LocalizationData::Get("122");
        }
        // The wait stands after the handlers because C++ allows no co_await inside a catch block;
        // they only leave the message.
        co_await AwaitRetry(message);
    }
}

engine::Task<> GameInitializer::AwaitRetry(std::string message) {
    splashScreen->ShowMessage(std::move(message));
    splashScreen->ShowRetryButton();
    LogV2::LogEnd(LogType::Exception, "loading_time", false);  // forgets the steps of the failed try
    // Each failure gets a fresh promise. While retry_ holds one, the chain is waiting for a click.
    return retry_.emplace().Task();
}

void GameInitializer::OnRetryButtonClicked() {
    // Clicks that come while the chain is running have nothing to complete and are ignored.
    if (!retry_) return;
    splashScreen->ShowMessage(LocalizationData::Get("start.loading"));
    splashScreen->HideRetryButton();
    // retry_ is emptied before the promise completes, because completing it may resume the chain,
    // and a step that fails at once would store a new promise here. For the same reason the splash
    // screen is reset first: otherwise the new message and button would be wiped.
    std::exchange(retry_, {})->Complete();
}

void GameInitializer::OnAppPaused() {
    // A pause before the game is entered is logged with the step it interrupted.
    if (!accessGame()) AnalyticsHelper::LogNormalAnalytic("loading_stuck", "step", loadingState);
}

// May exceed 1 when steps have been repeated, since their units are counted again.
float GameInitializer::dataProgress() { return static_cast<float>(progress->dataStep) / totalSteps; }
bool GameInitializer::accessGame() { return progress->accessGame; }

void GameInitializer::UpdateStepProgress() const {
    ++progress->dataStep;
    splashScreen->CalculateLoadingProgress();
}

engine::Wait GameInitializer::Advance() const {
    // The unit counts as soon as this is called; the frame passes only when the caller awaits the
    // result.
    UpdateStepProgress();
    return engine::NextFrame();
}

// Keeps the bar moving through a wait of unknown length.
engine::Routine GameInitializer::CreepWhile(std::function<bool()> isWaiting, float upTo) {
    // The condition is asked before each frame, so a wait that is already over costs none.
    // Counting from 1 brings the first unit on the 22nd frame. At the limit the bar stands still
    // while the wait goes on.
    for (int frames = 1; isWaiting(); ++frames) {
        if (frames % kFramesForAUnit == 0 && dataProgress() < upTo) UpdateStepProgress();
        co_await engine::NextFrame();
    }
}

void GameInitializer::CheckAndLogFN(const std::string& eventName, bool isFinalStep) {
    const double now = engine::TheClock().time;
    // An event repeated by a retry does not restart the clock: it logs a duration of 0, and the
    // next new event's duration covers the failed try as well.
    const bool isNext = std::exchange(lastStep, eventName) != eventName;
    // The duration is the time since the previous event, not that of the step now beginning. With
    // step2 at 4.0 and step3 at 4.5, step3 logs 0.5. The final event logs 0.
    const auto duration = static_cast<float>(isNext && !isFinalStep ? now - lastTime : 0);
    if (isNext) lastTime = now;
    loadingState = eventName;
    if (GlobalService::IsNewUser()) {
        return AnalyticsHelper::LogAnalyticDic(eventName, {{"time", static_cast<float>(now)}, {"duration", duration}});
    }
    // Returning players get the same event without its prefix, so FN_loading_step1 becomes
    // loading_step1, and with the session number added.
    AnalyticsHelper::LogAnalyticDic(engine::Replace(engine::Replace(eventName, "FN_", ""), "FN ", ""),
                                    {{"session_id", Preferences().Int("session_id", 2)},
                                     {"time", static_cast<float>(now)},
                                     {"duration", duration}});
}

void GameInitializer::SetupAndStartEnhanceLoading() {
    EnhanceLoadingLoader::Instance().SetUp();
    EnhanceLoadingLoader::Instance().Load();
}

void GameInitializer::LogGameOpenError(const std::string& loadingStep, const std::string& error) {
    AnalyticsHelper::LogOpenGameError(GlobalService::IsNewUser() ? "FN_open_game_error" : "open_game_error",
                                      {{"error", error}, {"loading_step", loadingStep}});
}

// ---------------------------------------------------------------- configuration

engine::Routine GameInitializer::Init() {
    // The bus has to run before anything is announced on it, and before the services of the first
    // stage start.
    MessageBus::Instance().Initialize();
    MessageBus::Announce({MessageBusType::SplashSceneInited, {}});
    co_await Advance();
    SceneManager::Initialize();
    co_await Advance();
    SQLiteService::SetDatabasePathNative();
    co_await Advance();
    // A retry of this step must not count as another start of the game. The count comes before the
    // first event because the event can carry the session number.
    if (!std::exchange(isCounted_, true)) CountStart();
    CheckAndLogFN("FN After Splash Screen");
    AudioDeviceDetector::Instance().RegisterAudioDeviceEvents();
    co_await Advance();
    FireBaseConfigManager::Instance().InitDefaultData();
    // Cleared before the fetch is started; the other way round, a quick answer could be wiped out
    // and the next step would wait in vain.
    FireBaseConfigManager::Instance().fetchCompleteOK = false;
    MyFireBaseAnalytic::Instance().StartRemoteConfiguration();
    BootServices::Start(Stage::First);
    co_await Advance();
}

// A fetch that is given up here is overtaken by the next one, so its late answer starts nothing.
engine::Routine GameInitializer::FetchForcedRemoteConfig() {
    RemoteConfigManager& remote = RemoteConfigManager::Instance();
    // The limit covers only the wait for the fetch. Once it is over, whatever is cached is enough
    // to go on, even if this fetch brought nothing.
    const std::function<bool()> hasTime = ForSeconds(fetchConfigTimeout);
    while (remote.IsFetching && hasTime()) co_await engine::NextFrame();
    if (remote.HasCached()) co_return;
    remote.IsFetching = false;
    throw Stopped(FetchFailure());
}

engine::Routine GameInitializer::WaitingGeoLocationAndFirebaseRemoteConfig() {
    // When configuration is forced, the game does not begin without it: a missing one stops the
    // chain with a message. Otherwise the waits below are limited and the game goes on with what
    // it has.
    const bool isForced = Singleton::GameInfo().ForceRemoteConfig;
    if (isForced && !RemoteConfigManager::Instance().HasCached())
        FireBaseConfigManager::Instance().fetchCompleteOK = false;
    // The mark is cleared above, before the fetch, so that a failed fetch of an earlier try does
    // not pass for the answer to this one.
    RemoteConfigManager::Instance().FetchConfig();
    if (isForced) co_await FetchForcedRemoteConfig();

    CheckAndLogFN("FN_loading_step1");
    // Made after the forced fetch, so the country and the configuration get their full 5 seconds
    // here.
    const std::function<bool()> hasTime = ForSeconds(kConfigPatience);
    // Losing the connection ends the wait early, as nothing more can arrive. The bar creeps no
    // further than 0.4 of its length.
    co_await CreepWhile([&] { return IsConfigPending() && DeviceUtils::HasInternet() && hasTime(); }, 0.4f);
    // The wait can end because everything is there, because time ran out or because the connection
    // is gone. Only the first will do for a forced configuration.
    if (isForced && (IsConfigPending() || !DeviceUtils::HasInternet())) {
        LogV2::Log(std::string("[WaitingGeoLocationAndFirebaseRemoteConfig] ") +
                   (!DeviceUtils::HasInternet() ? "Lost internet connection during wait"
                    : IsCountryPending()        ? "GeoLocation timeout!"
                                                : "Firebase RemoteConfig timeout!"));
        throw Stopped(FetchFailure());
    }
    co_await Advance();
    ConfigManager& config = ConfigManager::Instance();
    // Built after the wait, so it holds the fetched values if they came in time.
    config.spinoffConfig = std::make_shared<GameSpinoffConfig>(config.GameConfigsFrb().spinoffConfig);
    BootServices::Start(Stage::Configured);
    CheckAndLogFN("FN_loading_step2");
}

engine::Routine GameInitializer::SetUpLocalization() {
    CheckAndLogFN("FN_loading_step3");
    co_await Advance();
    CheckAndLogFN("FN_loading_step4");
    co_await Advance();
    // At the first start this is the device's language, if the game speaks it. From now on it is the player's, also
    // when the device's is changed.
    const std::string language = LocalizationData::CurrentLanguage();
    // The language is read before the keys are written, and stored before the splash screen and
    // the font follow it.
    Preferences().SetInt("CHECK_LANGUAGE", 1);
    Preferences().SetText(GameConst::CACHE_LANGUAGE, language);
    splashScreen->OnLanguageChosen();
    co_await Advance();
    GameSettingInitial::Instance().SetupGameFont(language);
    co_await Advance();
}

engine::Routine GameInitializer::StartTestsAndAds() {
    CheckAndLogFN("FN_loading_step5");
    // The tests are drawn before the stage named after them starts, and before the table steps,
    // since an option changes links and file names of tables.
    SetConfigAbTest();
    co_await Advance();
    BootServices::Start(Stage::TestsDrawn);
    co_await Advance();
    co_await Advance();
}

// ---------------------------------------------------------------- tables

engine::Routine GameInitializer::LoadTutorialSongList() {
    CheckAndLogFN("FN_loading_step6");
    const auto songs = std::make_shared<ConfigSongData>();
    if (!PlayerDataService::Instance().IsTutorialDone()) {
        const std::optional<std::string> sheet = engine::TheResources().Read("tutorial_songdata");
        // A missing sheet is not parsed. Neither a missing nor an unreadable one stops the chain;
        // it is only logged.
        const bool isRead = sheet && co_await songs->ManualParseDataSequence(*sheet);
        if (!isRead) LogV2::Log(LogV2Type::LOG_CONFIG, "CONFIG TUTORIAL SONG Error !!!");
    }
    // Set even when the tutorial is done or the sheet failed, so later code finds a list here,
    // though perhaps an empty one.
    ConfigManager::Instance().configTutorialSongData = songs;
}

engine::Routine GameInitializer::LoadMainSongList() {
    CheckAndLogFN("FN_loading_step7");
    const double began = Now();
    // The task is already running when the creeping starts; CreepWhile only watches it and moves
    // the bar.
    const engine::Task<bool> loading = SongManager::LoadMainSongList();
    co_await CreepWhile([&] { return !loading.Done(); }, 0.85f);
    // A failed load is accepted if a song list is already there; only having none at all stops the
    // chain.
    if (!loading.Result() && !ConfigManager::Instance().configSongData())
        throw std::runtime_error("Download song list fail");
    LogV2::Log("StepDownloadSongConfig:: " + std::to_string(Now() - began));
}

engine::Routine GameInitializer::LoadLevelConfig() {
    CheckAndLogFN("FN_loading_step8");
    LazyConfigLoader::Instance().LoadRewardTables();
    co_await Advance();
}

engine::Routine GameInitializer::StepLoadConfigSongPack() {
    CheckAndLogFN("FN_loading_step9");
    // Read before loading starts but stored only after success, so a failed load does not leave
    // its version behind as if the pack were there.
    const int version = GameSettingInitial::CurrentVersions().ConfigUserSongPack_Version;
    const engine::Task<bool> loading = SongManager::LoadAlbum();
    co_await CreepWhile([&] { return !loading.Done(); }, 0.85f);
    // Unlike the main song list, the pack has no fallback: a failure stops the chain until the
    // player tries again.
    if (!loading.Result()) {
        LogV2::LogError("LoadConfigSongPack from Resources failed !!!");
        throw std::runtime_error("Download config song pack fail");
    }
    Preferences().SetInt(GameConst::PREF_CONFIG_SONGPACK_VERSION, version);
    co_await Advance();
    CheckAndLogFN("FN_loading_step10");
    co_await engine::NextFrame();
}

engine::Routine GameInitializer::StepArtistDiscoveryConfig() {
    CheckAndLogFN("FN_loading_step11");
    const std::string name = "Discovery_mapping_artist";
    // Developers see their spreadsheet as they edit it.
    const std::string spreadsheet = engine::TheSettings().Text("developer.artist_sheet");
    // The built-in sheet is the starting point; the developers' spreadsheet replaces it only in
    // developer mode and when a link is set.
    std::optional<std::string> sheet = engine::TheResources().Read("GameCachedData/" + name);
    if (GameSettingInitial::Instance().bDevMode && !spreadsheet.empty()) {
        const ConfigCallBack fetched = co_await DownloadGameConfig(false, name, spreadsheet);
        if (!fetched.result) throw std::runtime_error("Artist discovery fail to deserialize");
        sheet = fetched.data;
    }
    const auto artists = std::make_shared<ConfigArtistDiscovery>();
    // A sheet that is there but cannot be read stops the chain, while a missing one leaves the
    // table empty.
    if (sheet && !artists->AppendConfigFromData(*sheet)) {
        LogV2::LogError("Load ArtistDiscoveryConfig from Resources failed !!!");
        throw std::runtime_error("Download artist discovery fail");
    }
    ConfigManager::Instance().configArtistDiscovery = artists;
    Preferences().SetInt(GameConst::PREF_ARTIST_DISCOVEY_VERSION,
                         GameSettingInitial::CurrentVersions().ConfigArtistDiscovery_Version);
    UpdateStepProgress();
}

// ---------------------------------------------------------------- services, and the way in

engine::Routine GameInitializer::StartServices() {
    CheckAndLogFN("FN_loading_step12");
    co_await Advance();
    // A screen that opened before the game's scope is built would lack all of its features.
    const std::function<bool()> hasTime = ForSeconds(kScopePatience);
    // When the time is up the chain goes on, even if the scope is still missing.
    co_await CreepWhile([&] { return !GameRootLifetimeScope::IsThere() && hasTime(); }, 0.85f);
    // This stage loads the profile, which is vital: if it fails, the whole step is repeated,
    // including the wait above.
    BootServices::Start(Stage::Profile);
    co_await Advance();

    try {
        co_await AnalyticsHelper::Initialize();
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        // The game can run without analytics, so a failure is only logged. Cancellation is passed
        // on, or the chain would run on after being ended.
        LogV2::LogException(error);
    }
    CheckAndLogFN("FN Loading Start");
    LogReferrerOnce();
    co_await Advance();

    CheckAndLogFN("FN_loading_step13");
    // Set without an event of its own, so a pause during the services below is reported under this
    // name, while errors still name the last event.
    loadingState = "loadingState_21_OnStep6_TapStream";
    co_await engine::NextFrame();
    co_await BootServices::StartOverFrames(Stage::Last);
    // Three units at once, with no frame between them, as the services above have taken their
    // frames without moving the bar.
    for (int unit = 0; unit < 3; ++unit) UpdateStepProgress();
    // Stands last in the step, so a try that fails earlier does not raise the count.
    StartUpChecks::IncreaseGameSessionCount();
}

engine::Routine GameInitializer::FinalStep() {
    CheckAndLogFN("FN_loading_step14");
    // A refusal is no exception: the chain ends normally, without a retry button, and the game is
    // not entered. The visit is logged in both cases.
    const bool mayEnter = StartUpChecks::CheckDeviceAndVersion();
    if (mayEnter) {
        UpdateStepProgress();
        CheckAndLogFN("FN_loading_step15");
    }
    StartUpChecks::LogVisit();
    if (mayEnter && !accessGame()) co_await AccessGame();
}

engine::Routine GameInitializer::AccessGame() {
    // What was fetched counts at the next start only if it is known to be this build's.
    Preferences().SetText(GameConst::LAST_GAME_VERSION, GameConst::BUILD_NUMBER);
    while (dataProgress() < 1) co_await Advance();
    // The loop above fills whatever is left of the bar, one unit a frame. Without creeping or
    // repeats the steps bring 23 units, which leaves 47 frames.
    CheckAndLogFN("FN_loading_step_enterGame", true);
    splashScreen->EnterGame();
    // From here on a pause is no longer logged as a stuck start.
    progress->accessGame = true;
    LogV2::Log(LogV2Type::LOG_CONFIG, "Total Loading Time:: " + std::to_string(Now() - startTime));
    LogV2::LogEnd(LogType::Log, "loading_time", false);
    LogLoadingResult(startTime, "success");
    // No service of this stage is vital, so an ordinary failure is logged and does not bring the
    // retry button back after the game has been entered.
    BootServices::Start(Stage::Entered);

    const GameConfigFirebase& remote = ConfigManager::Instance().GameConfigsFrb();
    // The consent form and the opening ad exclude each other: while consent is open and its popup
    // is switched on, this start shows no such ad. Players still in the tutorial get none either.
    if (remote.showCMPPopup && !CMPWrapper::Instance().ConsentCheckPassed()) {
        // Not awaited, so the chain ends while the form may still be loading or open.
        CMPWrapper::Instance().TryLoadConsentForm();
    } else if (PlayerDataService::Instance().IsTutorialDone() && remote.open_app_ad.IsCanShowWhenLaunch()) {
        AdsHelperV2::ShowAppOpenAds();
    }
}

}  // namespace game
