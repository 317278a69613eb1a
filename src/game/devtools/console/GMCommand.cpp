#include "game/devtools/console/GMCommand.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/files/Preferences.h"
#include "engine/host/App.h"
#include "engine/host/Device.h"
#include "engine/time/Clock.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/GameSettingInitial.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/content/ZrmSDK.h"
#include "game/devtools/console/ConsoleCommands.h"
#include "game/devtools/console/DataWipe.h"
#include "game/devtools/console/OpenCommands.h"
#include "game/devtools/console/RemoteConsole.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/composition/GameService.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/kit/screens/Scenes.h"
#include "game/legacy/OlderPlayHooks.h"
#include "game/legacy/play/OlderPlayController.h"
#include "game/legacy/play/field/ABSmoothnessManager.h"
#include "game/liveops/party/PartyManager.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/inventory/Counter.h"
#include "game/rewards/DailyQuestService.h"
#include "game/rewards/QuestManager.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/songs/genres/GenreController.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/popups/MessagePopup.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

using Text = const std::string&;
using Commands = std::vector<CmdMethodInfo>;

void LogLoud(Text text) { engine::LogError(text); }  // where a developer looks first

// A number kept for an A/B test or another override; read at the next start at the latest.
CmdMethodInfo Stores(const char* name, const char* parameter, const char* brief, const char* key) {
    return Operation(
        name,
        [key](int value) {
            engine::ThePreferences().SetInt(key, value);
            engine::ThePreferences().Save();
        },
        {parameter}, brief);
}
CmdMethodInfo Nothing(const char* name, const char* brief) {
    return Operation(name, [] {}, {}, brief);
}

// ---------------------------------------------------------------- help and settings
constexpr std::array kQualityLevels{"Fastest", "Fast", "Simple", "Good", "Beautiful", "Fantastic"};

// The engine draws in one quality only: the level is remembered for whoever asks.
int& QualityLevel() {
    static engine::PerRun<std::optional<int>> level;
    if (!*level) *level = static_cast<int>(kQualityLevels.size()) - 1;
    return **level;
}
std::string CheckQuality() {
    return fmt::format("{} ({})", kQualityLevels[static_cast<std::size_t>(QualityLevel())], QualityLevel());
}
std::string Quality(int value) {
    QualityLevel() = std::clamp(value, 0, static_cast<int>(kQualityLevels.size()) - 1);
    return "Quality now set to: " + CheckQuality();
}
void SetScreen(int width, int height, const char* said) {
    engine::TheDevice().width = width;
    engine::TheDevice().height = height;
    engine::Log(said);
}
std::string Told(std::string help) {
    LogLoud(help);
    return help;
}

Commands HelpCommands() {
    return {
        Operation(
            "Help", [] { return Told(ConsoleCommands::GetAllCommandHelps()); }, {}, "Display all available command"),
        Operation(
            "Help", [](std::string command) { return Told(ConsoleCommands::GetCommandHelp(command)); }, {"command"},
            "Display a specific command"),
        Operation("Quality", &Quality, {"value"}, "Change current quality settings.",
                  "Params> 0: Fastest, 1: Fast, 2: Simple, 3: Good, 4: Beautiful, 5: Fantastic."),
        Operation("CheckQuality", &CheckQuality, {}, "Get current quality settings."),
        Operation(
            "ts",
            [](float time) {
                engine::TheClock().scale = std::max(0.0f, time);
                RemoteConsole::Log(fmt::format("timescale {}", time));
            },
            {"time"}, "ts"),
        Operation("sd", [] { SetScreen(480, 854, "sd ne"); }),
        Operation("hd", [] { SetScreen(640, 1136, "hd ne"); }),
    };
}

// ---------------------------------------------------------------- the play
std::string Auto(int on) {
    GameConst::OfRun().isPlayAuto = on > 0;
    const std::string scene(engine::KeyToText(SceneManager::CurrentScene()));
    const bool plays = scene.find("GamePlay") != scene.npos || scene.find("MainGame") != scene.npos;
    if (plays && GamePlayCore::IsInstanceValid()) GamePlayCore::Instance().isAutoPlay = on > 0;
    return fmt::format("Is AutoPlay:{}", on);
}
std::string PauseGame(int pause) {
    if (pause < 1) return OlderPlayHooks::GMContinueGame(), "Continuing game";
    return OlderPlayHooks::GMPauseGame(), "Pausing game";
}

Commands PlayCommands() {
    return {
        Operation("Auto", &Auto, {"auto"}),
        Operation("Auto", [] { return Auto(1); }),
        Operation("NotAuto", [] { return Auto(0); }),
        Operation("PauseGame", &PauseGame, {"pause"}),
        Operation("Setaudiolatency",
                  [](float value) {
                      GameConst::OfRun().HEADSET_SYNC_VAL = value;
                      LogLoud(fmt::format("Setaudiolatency: {}", value));
                  },
                  {"value"}),
        Operation(
            "game", [](int num) { ConfigManager::Instance().GameConfigs().useBackupGamePlay = num == 0; }, {"num"},
            "changeGamePlay"),
        Operation(
            "bg",
            [](int themes) {
                engine::ThePreferences().SetInt("phasethemes", themes);
                return OlderPlayController::GMThemesChange();
            },
            {"themes"}, "action phase BG"),
        Operation(
            "eventbox",
            [](int num) {
                TheCounter().bonusTileHit = num;
                SceneManager::OpenPopup(Scenes::BoxEventCollecting);
            },
            {"num"}, "eventbox"),
    };
}

// ---------------------------------------------------------------- the player
PlayerDataModel& Player() { return PlayerDataService::Instance().GetPlayerData(); }

// The profile has coins of its own; those that the player sees are the currency service's.
void AddCoins(int amount) {
    PlayerDataService::Instance().AddCoin(amount);
    auto* purse = FindGameService<CurrencyService<CurrencyType>>();
    if (purse) purse->ModifyCurrency(CurrencyType::Coin, amount, {.ModifyReason = "console", .InstanceUpdate = true});
}
void AddCrown(int crown) {
    static engine::PerRun<int> songs;
    const int idsong = 1000 + ++*songs;
    Player().UpdateSongDataScore(idsong, crown, 0, 200, false, "");
    PlayerDataService::Instance().Save();
}
void SetQuest(int value) {
    Player().questCycle = std::max(0, value - 1);
    QuestManager::Instance().UpdateNewQuestPack();
    PlayerDataService::Instance().ForceSave(true);
}

Commands PlayerCommands() {
    return {
        Operation("coin", &AddCoins, {"rb"}, "coin"),
        Operation(
            "ruby", [](int rb) { PlayerDataService::Instance().AddRuby(rb, false); }, {"rb"}, "ruby"),
        Operation(
            "addexp", [](int exp) { Player().AddExpLevel(exp, false, false); }, {"exp"}, "addexp"),
        Operation("addcrown", &AddCrown, {"crown"}, "addcrown"),
        Operation(
            "cleardtsong",
            [](int) {
                Player().ClearPlayerSongs();
                PlayerDataService::Instance().Save();
            },
            {"crown"}, "cleardtsong"),
        Operation(
            "elo", [](int elo) { Player().SetElo_system(Player().Elo_system() + elo); }, {"elo"}, "elo"),
        Operation("SetQuest", &SetQuest, {"value"}),
        Operation(
            "quest", [] { DailyQuestService::Instance().GMResetDailyQuest(); }, {}, "quest"),
        Operation(
            "nextdayquest", [] { DailyQuestService::Instance().NextDayQuestSong(); }, {}, "nextdayquest"),
    };
}

// ---------------------------------------------------------------- overrides
void StoreAll(std::initializer_list<std::pair<const char*, int>> values, const std::string& said) {
    for (const auto& [key, value] : values) engine::ThePreferences().SetInt(key, value);
    engine::ThePreferences().Save();
    RemoteConsole::Log(said);
}
void SetCountry(std::string countryCode) {
    ClearAllData();
    if (countryCode != "clear")
        engine::ThePreferences().SetText(developer::kForceCountry, engine::ToLower(countryCode));
    engine::ThePreferences().Save();
    engine::TheApp().Quit();
}

Commands OverrideCommands() {
    return {
        Operation(
            "ab", [](int index) { StoreAll({{"ABgameplayjuly7", index}}, fmt::format("ab test gameplay {}", index)); },
            {"index"}, "ab"),
        Operation(
            "abt",
            [](int index) {
                StoreAll({{"CACHE_NEW_TUTORIAL_JUN3", -1}, {"CACHE_AB_TEST_TUTORIAL", index}, {"tutorial2", 1}},
                         fmt::format("ab test gameplay {}", index));
            },
            {"index"}, "abt"),
        Operation(
            "abexp",
            [](int ab) {
                AnalyticsHelper::LogNormalAnalytic(fmt::format("Ab_exp_Op{}", ab));
                engine::ThePreferences().SetInt("CACHE_AB_TEST_EXPPLAY", ab);
                engine::ThePreferences().Save();
            },
            {"ab"}, "abexp"),
        Stores("sl", "sl", "songlistAB", "CACHE_AB_TEST_SONGLIST"),
        Stores("abnoti", "op", "shopoption", "AB_TEST_NOTIFICATIONS_SONGLIST"),
        Operation(
            "sm",
            [](int op) {
                ABSmoothnessManager::GMSetSmooth(op);
                RemoteConsole::Log("ok change smooth");
            },
            {"op"}, "sm"),
        Operation(
            "themes",
            [](int op) {
                ABTestManager::GMsetThemes(static_cast<ABSceneThemesAug2>(op));
                RemoteConsole::Log("ok change themes");
            },
            {"op"}, "themes"),
        Stores("shop", "op", "shop", ABTestManager::SEP1_SHOP),
        Operation(
            "usesp",
            [](int num) {
                engine::Log(fmt::format("use superpowered: {}", num));
                engine::ThePreferences().SetInt("gm_use_superpowered", num);
                engine::ThePreferences().Save();
            },
            {"num"}, "usesp"),
        Stores("InterRewardSongBattle", "value", "", "GM_ShowSongRewardInBattleResult"),
        Operation("country", &SetCountry, {"countryCode"}, "country"),
        Operation("SetTimeCheat",
                  [](int value) {
                      developer::Switch(developer::kLocalTime, value == 1);
                      engine::TheApp().Quit();
                  },
                  {"value"}),
        Operation("SetPartyEnv",
                  [](int i) {
                      PartyDebug::SetTestPartyEnabled(i);
                      engine::TheApp().Quit();
                  },
                  {"i"}),
    };
}

// ---------------------------------------------------------------- time, services, analytics
void Tell(Text title, Text content) {
    MessagePopup::MessagePopupData message;
    message.type = MessagePopup::MessagePopupType::Ok;
    message.title = title;
    message.content = content;
    SV_Root::Instance().LoadPopup(PopupID::MessagePopup, message);
}
// Without a key the present one stays, so a developer need not type it into a line that is logged.
void ChangeZrmServer(std::string serverUrl, std::string accessKey) {
    if (accessKey.empty()) accessKey = ZrmSetting::Load().accessKey;
    ZrmSDK::Instance().SubmitSwitching(
        serverUrl, accessKey, [](Text failure) { Tell(LocalizationData::Get("323", "Notice"), failure); },
        [] {
            GenreController::ClearGenreData();
            Tell(LocalizationData::Get("323", "Notice"), "Change Server Staging Success");
        });
}
void LogNamedEvent(std::string name) {
    if (name.empty()) return;
    engine::Log("LogEvent: " + name);
    AnalyticsHelper::LogNormalAnalytic(name);
}

Commands ServiceCommands() {
    return {
        Operation("AddSecondCheat",
                  [](std::int64_t cheatSecond) {
                      LogLoud(fmt::format("Add Cheat second:{}", cheatSecond));
                      GlobalService::Instance().secondCheatAdd = cheatSecond;
                  },
                  {"cheatSecond"}),
        Operation("AutoSync", [] { GlobalService::Instance().AutoSyncTime(); }),
        Operation("GlobalRanking",
                  [] {
                      LogLoud("GlobalRanking");
                      LevelRankingService::Instance().GetGlobalRankingData(false, 50, 0);
                  }),
        Operation("ChangeZrmServer", &ChangeZrmServer, {"serverUrl", "accessKey"}),
        Operation("logevent", &LogNamedEvent, {"name"}, "logevent"),
    };
}

// ---------------------------------------------------------------- advertisements
using Queue = std::vector<std::string> GameConfigFirebase::*;

void SaveQueue(Queue queue) {
    GameConfigFirebase& settings = ConfigManager::Instance().GameConfigsFrb();
    for (Text network : settings.*queue) engine::Log(network);
    GameSettingInitial::SaveGameConfigData();
}
CmdMethodInfo AddsNetwork(const char* name, const char* brief, Queue queue) {
    return Operation(
        name,
        [queue](std::string ads) {
            auto& networks = ConfigManager::Instance().GameConfigsFrb().*queue;
            if (std::ranges::find(networks, ads) == networks.end()) networks.push_back(ads);
            SaveQueue(queue);
        },
        {"ads"}, brief);
}
CmdMethodInfo RemovesNetwork(const char* name, const char* brief, Queue queue) {
    return Operation(
        name,
        [queue, name](std::string ads) {
            engine::ThePreferences().SetText(name, engine::ThePreferences().Text(name) + ads);
            std::erase(ConfigManager::Instance().GameConfigsFrb().*queue, ads);
            SaveQueue(queue);
        },
        {"ads"}, brief);
}

Commands AdCommands() {
    return {
        Operation(
            "Ads",
            [] {
                LogLoud("GM Ads");
                AdHelper::GMAds();
            },
            {}, "Ads"),
        Operation("IronAds", &AdHelper::GMIronAds, {}, "IronAds"),
        Operation("IroVideo", &AdHelper::GMIronVideoAds, {}, "IronVideo"),
        Operation(
            "asd",
            [] {
                ConfigManager::Instance().GameConfigsFrb().adsInterval = 0;
                RemoteConsole::Log("adsInterval 0");
            },
            {}, "asd"),
        Operation("loadads",
                  [] {
                      AdHelper::StartCoroutine_ShowFullAds("");
                      RemoteConsole::Log("Load ads called");
                  }),
        AddsNetwork("aads", "add ads", &GameConfigFirebase::adsFullQueue),
        RemovesNetwork("rads", "remove ads", &GameConfigFirebase::adsFullQueue),
        AddsNetwork("avads", "add v ads", &GameConfigFirebase::adsVideoQueue),
        RemovesNetwork("rvads", "remove v ads", &GameConfigFirebase::adsVideoQueue),
    };
}

// ---------------------------------------------------------------- screens and stored data
void OpenByNumber(int index) {
    const auto scene = static_cast<Scenes>(index);
    if (!engine::TypeOf<Scenes>().Name(index)) return LogLoud(fmt::format("there is no scene {}", index));
    SceneManager::OpenPopup(scene);
}

Commands ScreenCommands() {
    return {
        Operation(
            "stting", [] { SceneManager::OpenPopup(Scenes::MergeSceneUI_1, MergeSceneType::SETTING); }, {},
            "open setting"),
        Operation(
            "survey", [] { SceneManager::OpenPopup(Scenes::SurvayPopUp); }, {}, "survey"),
        Operation("scene", &OpenByNumber, {"index"}, "scene"),
        Operation(
            "waitingadspopup",
            [] {
                SceneManager::OpenPopup(Scenes::WaitingAdsPopup);
                LogLoud("Begin call here");
            },
            {}, "open popup waiting ads for testing only"),
        Operation(
            "offgm",
            [] {
                if (engine::Entity* box = engine::TheWorld().Find("GMCommand")) box->SetActive(false);
            },
            {}, "offGM"),
        Operation("deletepref",
                  [] {
                      engine::ThePreferences().DeleteAll();
                      engine::Log("deletepref");
                  }),
        Operation(
            "clear", [] { engine::ThePreferences().DeleteAll(); }, {}, "clearData"),
    };
}

// ---------------------------------------------------------------- of services that are gone; kept for habit's sake
Commands IdleCommands() {
    const auto says = [](const char* name, const char* brief, const char* text) {
        return Operation(name, [text] { RemoteConsole::Log(text); }, {}, brief);
    };
    return {
        Operation(
            "Connect", [](std::string, std::string) {}, {"userId", "UserName"}, "Connect and login"),
        Nothing("Join", "JoinRoom"),
        Nothing("Leave", "LeaveRoom"),
        Nothing("MoveToGamePlay", "MoveToGamePlay"),
        Nothing("SyncReady", "OnSyncReady"),
        Operation(
            "Sync", [](int, int) {}, {"status", "score"}, "Sync Behavior"),
        Nothing("Ping", "OnPing"),
        Operation(
            "Chat", [](std::string) {}, {"content"}, "Chat"),
        Operation(
            "slui", [](int) {}, {"n"}, "songlist UI AB"),
        Operation(
            "gacha", [](int) {}, {"count"}, "gacha"),
        Nothing("pushf", "pushf"),
        Operation("Disconnect", [] { LogLoud("Disconnect"); }),
        Operation(
            "GetTJ", [] { engine::Log("GetTJ"); }, {}, "GetTJBanlace"),
        Operation("AwardTJ", [](int diamond) { engine::Log(fmt::format("AwardTJ:{}", diamond)); }, {"diamond"}),
        says("ogload", "ogload", "OguryManager.Instance.RequestAds"),
        says("ogshow", "ogshow", "OguryManager.Instance.ShowAdsTest"),
        says("ogad", "ogad", "OguryManager.Instance.adToserve"),
        says("oginit", "oginit", "OguryManager.Instance.CheckInitOgury"),
        Operation(
            "jav", [] { LogLoud("restart av ios"); }, {}, "jav"),
        Operation(
            "tutorialdailymixmainmenu", [](float, float, float) { LogLoud("error"); }, {"x", "y", "z"},
            "open popup tutorial dailymix mainmenu"),
        Operation(
            "tutorialdailymixresult", [] { LogLoud("error"); }, {}, "open popup tutorial dailymix mainmenu"),
    };
}

}  // namespace

void RegisterGMCommand() {
    static engine::PerRun<bool> isRegistered;
    if (std::exchange(*isRegistered, true)) return;
    for (const auto& group : {HelpCommands, PlayCommands, PlayerCommands, OverrideCommands, ServiceCommands, AdCommands,
                              ScreenCommands, IdleCommands}) {
        ConsoleCommands::AddCommandProvider(group());
    }
    Open::Register();
    RegisterGMCommands();
}

}  // namespace game
