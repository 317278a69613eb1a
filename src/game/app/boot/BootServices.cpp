/*
 * Starts the game's features from one table, whose rows give a stage, a name for the log, a
 * function and whether the game can do without it. Start runs the rows of a stage in one go, while
 * StartOverFrames lets a frame pass after each. Both go through Run, which decides what a failure
 * means for the rest of the boot. A row that needs another row's work has to stand below it or in
 * a later stage. Starts that need more than a line have a function above the table.
 */
#include "game/app/boot/BootServices.h"

#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Assets.h"
#include "game/ads/AdsHelperV2.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/IDFAHelper.h"
#include "game/app/boot/CMPWrapper.h"
#include "game/app/boot/IntroLogo.h"
#include "game/app/boot/LazyConfigLoader.h"
#include "game/app/boot/PhoneBridges.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/assets/offload/OffloadFeaturesManager.h"
#include "game/charts/imported/LocalSong.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ThemeFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/player/log/LogActionService.h"
#include "game/rewards/StartRewards.h"
#include "game/sdk/database/SQLiteDBCleaner.h"
#include "game/sdk/database/SQLiteEventMigration.h"
#include "game/social/account/SignIn.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/social/profile/UserProfileServices.h"
#include "game/songs/genres/GenreController.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {
namespace {

using enum BootServices::Stage;

// The start is a plain function pointer, so a lambda in the table cannot capture anything. A row
// without a fourth value is not vital.
struct Service {
    BootServices::Stage stage;
    const char* name;
    void (*start)();
    bool isVital = false;
};
constexpr bool kVital = true;

void StartAds() {
    // A stored 1 works once: the key is deleted and Init is left out of this start. With the key
    // gone, the next start calls Init unless the key has been set again.
    constexpr const char* kStartedBefore = "Pre_isAdInit";
    if (engine::ThePreferences().Int(kStartedBefore) == 1) engine::ThePreferences().Delete(kStartedBefore);
    else AdsHelperV2::Instance().Init();
    if (GlobalService::IsNewUser()) SegmentationForIRS::SetUserCreationDate();
}

bool IsBuiltInTheme(const std::string& name) {
    // The name is trimmed only to rule out a blank one; the path takes it as it stands.
    return !engine::Trim(name).empty() && !engine::TheAssets().File("themes/" + name, ".json").empty();
}

// The default theme must be there without a download. It is chosen when the fetch of the configuration has ended, and
// before anybody asks for it: the theme shop keeps the answer.
void ChooseDefaultTheme() {
    GameInfo& game = Singleton::GameInfo();
    const auto& switched = Singleton::FeatureConfig().DefaultThemeSwitch;
    std::string theme = switched.IsEnabled() ? switched.Config().DefaultTheme : game.DefaultTheme();
    if (!IsBuiltInTheme(theme)) {
        theme = "DEFAULT";
        // The loop does not stop at the first hit, so the last built-in theme wins: if A and B of
        // A, B and C are built in, it takes B. With none, DEFAULT stays, which is not checked
        // itself.
        for (const auto& [name, isCached] : game.CachedThemesInfo) {
            if (IsBuiltInTheme(name)) theme = name;
        }
    }
    game.SetDefaultTheme(theme);
}

void LoadProfile() {
    PlayerDataService& player = PlayerDataService::Instance();
    // Init comes first because the lines below change the player's data.
    player.Init();
    if (player.forceTutorial) player.SetTutorialState(false);
    // This is a reference into the player's data, so the assignment below lands there. An ID that
    // is already present stays; a missing or empty one is filled.
    auto& attributionId = player.GetPlayerData().appsflyer_id;
    if (attributionId.value_or("").empty()) attributionId = AnalyticsHelper::GetAppsFlyerId();
}

void BuildCategoryPositions() {
    const auto build = [] { PlayerDataService::Instance().BuildCacheCategoryPosition(); };
    LazyConfigLoader& sheets = LazyConfigLoader::Instance();
    // With the lazy loader in use, the positions wait for its next parse. The lambda captures
    // nothing, so it can run after this function has returned.
    if (sheets.IsUsingLazyConfigLoader) sheets.NextLazyParseConfig += build;
    else build();
}

void HandOverObservability() {
    auto& settings = ConfigManager::Instance().GameConfigsFrb().ObserveConfig;
    if (settings) ZrmHelper::Instance().UpdateObservability(*settings);
    // The settings are dropped once handed over, so a second call has nothing to pass on.
    settings.reset();
}

// In the order they start within their stage.
// clang-format off
constexpr Service kServices[] = {
    {First, "consent", [] { CMPWrapper::Instance(); }},
    {First, "install referrer", [] { UniAndroidPermission::Instance(); }},

    {TestsDrawn, "ads", StartAds},
    {TestsDrawn, "music service", [] { ZrmHelper::Instance().StartClient(); }},

    {Profile, "default theme", ChooseDefaultTheme},
    {Profile, "offloaded features", [] { Singleton::OffloadFeaturesManager().FetchFeaturesEnableStatus(); }},
    {Profile, "social network", [] { FacebookSDKHelper::Initialize(); }},
    {Profile, "addressables", [] { Singleton::AddressablesLoader().Initialize(); }},
    {Profile, "profile", LoadProfile, kVital},
    {Profile, "genres", [] { GenreController::SortedGenre(); }},

    {Last, "install tracker", [] { AnalyticsHelper::InitializeTapStream(); }},
    {Last, "category positions", BuildCategoryPositions},
    {Last, "action log", [] { LogActionService::Instance().Init(); }},
    {Last, "global service", [] { GlobalService::Instance().Initial(); }, kVital},
    {Last, "rewards", StartRewards},
    {Last, "user of the profile server", UserProfileServices::Initialize},
    {Last, "sign-in", [] { SignIn::Resume(); }},
    {Last, "rankings of friends", [] { LevelRankingService::Instance().Initial(); }},
    {Last, "a song that was cut off", [] { AnalyticsHelper::LogSongForceClose(); }},
    {Last, "a scene that was cut off", [] { AnalyticsHelper::LogSceneForceClose(); }},
    {Last, "imported songs", [] { if (LocalSong::IsActiveLocalSong()) LocalSong::Init(); }},
    {Last, "pictures of a play", [] { engine::TheAssets().LoadAll<engine::Sprite>("play_pictures"); }},
    {Last, "old events", [] { SQLiteDBCleaner::CheckCleanDB(); }},
    {Last, "events of the past", [] { SQLiteEventMigration::MigrateEvents(); }},

    {Entered, "analytics segment", [] { AnalyticsHelper::InitFirebaseSegment(); }},
    {Entered, "intro event", [] { IntroAnalytics::LogEventSplashScreenInfo(); }},
    {Entered, "genres of the search", [] { GlobalService::Instance().LoadGenreData(); }},
    {Entered, "sampling of traces", HandOverObservability},
};
// clang-format on

void Run(const Service& service) {
    // A vital failure is thrown again under the service's name and ends the stage, so the rows
    // below do not start. When the boot chain then repeats its step, the rows above start a second
    // time: after a failure of "profile", "default theme" runs again.
    try {
        service.start();
    } catch (const std::exception& error) {
        const std::string what = std::string(service.name) + " cannot start: " + error.what();
        if (service.isVital) throw std::runtime_error(what);
        LogV2::LogError(what, true);
    }
}

}  // namespace

void BootServices::Start(Stage stage) {
    for (const Service& service : kServices) {
        if (service.stage == stage) Run(service);
    }
}

// The frame passes after the last row too, so 14 rows take 14 frames. Rows of other stages cost
// none.
engine::Routine BootServices::StartOverFrames(Stage stage) {
    for (const Service& service : kServices) {
        if (service.stage != stage) continue;
        Run(service);
        co_await engine::NextFrame();
    }
}

}  // namespace game
