#include "game/devtools/panel/switches/GMActions.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "engine/files/Settings.h"
#include "engine/host/App.h"
#include "engine/input/Clipboard.h"
#include "engine/ui/widgets/TextField.h"
#include "game/ads/mediation/AdsV2.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/features/FeatureConfig.h"
#include "game/devtools/console/ConsoleCommands.h"
#include "game/devtools/console/DataWipe.h"
#include "game/devtools/console/MaskSecrets.h"
#include "game/devtools/panel/GMTool.h"
#include "game/kit/Singleton.h"
#include "game/kit/flags/RemoteConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/album/ArtistCollectionManager.h"
#include "game/liveops/songrace/SongRaceManager.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/ItemInventory.h"
#include "game/player/records/CloudResults.h"
#include "game/rewards/QuestManager.h"
#include "game/rewards/offers/AppShortcutsReturnService.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/sdk/services/TovPassport.h"
#include "game/tutorial/SkipTutorial.h"
#include "platform/ads/AdNetwork.h"

namespace game {
namespace {

PlayerDataModel& Player() { return PlayerDataService::Instance().GetPlayerData(); }

void UseContentServer(const char* setting) {
    ConsoleCommands::ExecuteCommand(fmt::format("ChangeZrmServer \"{}\" \"\"", engine::TheSettings().Text(setting)));
}
void StartAnew() {
    ClearAllData();
    engine::TheApp().Quit();
}

// What the profile knows of its first days and its contests.
struct Tour {
    decltype(PlayerDataModel::userFirstPlayDate) firstPlayDate;
    decltype(PlayerDataModel::appsflyer_id) appsflyerId;
    decltype(PlayerDataModel::tournament_id) tournamentId;
    decltype(PlayerDataModel::huntedLetters) huntedLetters;
    decltype(PlayerDataModel::huntingWord) huntingWord;
    std::shared_ptr<QuestPack> currentQuests;
    int questCycle = 0, claimedPersonalReward = 0, crownsTournament = 0, crownsOldTournament = 0, first_score = 0;

    // Puts these values into the profile, and answers those that it had.
    Tour SwapWith(PlayerDataModel& player) && {
        std::swap(firstPlayDate, player.userFirstPlayDate);
        std::swap(appsflyerId, player.appsflyer_id);
        std::swap(tournamentId, player.tournament_id);
        std::swap(huntedLetters, player.huntedLetters);
        std::swap(huntingWord, player.huntingWord);
        std::swap(currentQuests, player.currentQuests);
        std::swap(questCycle, player.questCycle);
        std::swap(claimedPersonalReward, player.claimedPersonalReward);
        std::swap(crownsTournament, player.crownsTournament);
        std::swap(crownsOldTournament, player.crownsOldTournament);
        std::swap(first_score, player.first_score);
        return std::move(*this);
    }
};

}  // namespace

// ---------------------------------------------------------------- command lines
void GMActions::Command() const {
    const auto& configs = ConfigManager::Instance().configs;
    if (configs && !configs->IS_USE_GM) return LogV2::Log("gm is ignore");
    if (inputField->Text().empty()) return LogV2::Log("Input command are empty");
    Run(inputField->Text());
}
void GMActions::Run(const std::string& line) const {
    const std::string answer = ConsoleCommands::ExecuteCommand(line);
    if (!answer.empty()) LogV2::LogWarning(answer, true);
}

void GMActions::GM_Coin() const { ConsoleCommands::ExecuteCommand("coin 5000"); }
void GMActions::GM_Diamond() const { ConsoleCommands::ExecuteCommand("ruby 500"); }
void GMActions::GM_Exp() const { ConsoleCommands::ExecuteCommand("addexp 1000000"); }
void GMActions::GM_MaxLevel() const {
    for (int i = 0; i < 100; ++i) GM_Exp();
}
void GMActions::GM_Auto() const { ConsoleCommands::ExecuteCommand("auto"); }
void GMActions::GM_ChangeZrmServer() const { UseContentServer("content.api_staging"); }
void GMActions::GM_ChangeZrmTestApp() const { UseContentServer("content.api"); }

// ---------------------------------------------------------------- cheats
void GMActions::CheatBoost() const {
    ItemInventory& items = Player().Inventory();
    items.boostCheckpoint = items.boostMultiplier = items.boostShield = 99;
}
void GMActions::CheatQuest() const {
    const std::shared_ptr<QuestPack> pack = QuestManager::Instance().ListPlayerQuests();
    if (!pack) return;
    for (const auto& quest : std::vector(pack->quests)) {
        QuestManager::CountQuest(quest->questType, static_cast<int>(quest->requirement), true);
    }
}
void GMActions::AddStickerPoint() const { ArtistCollectionManager::Add10StickerStar(); }
void GMActions::ForceEndWeeklyChallenge() const { MessageBus::Announce({MessageBusType::EndWeeklyChallengeEvent, {}}); }
void GMActions::SongRace() const { SongRaceManager::TestReward(); }
void GMActions::ButtonSkipTutorial_OnClick() const {
    if (TheSkipTutorial().isSkipped || PlayerDataService::Instance().IsTutorialDone()) return;
    TheSkipTutorial().Skip();
    GMTool::Instance()->Back();
}
void GMActions::ResetAppShortCutsData() const { AppShortcutsReturnService::ResetData(); }

void GMActions::CheatFirstDate() const {
    Player().SetUserFirstPlayDate({});
    Player().first_score = std::max(Player().first_score, 1);
    PlayerDataService::Instance().ForceSave(true);
    engine::TheApp().Quit();
}

// The server gets a profile without its first days. The player's own stays whole until the answer: only then is the
// data wiped, as otherwise the old profile would come back with the next login.
void GMActions::ClearTourdata() const {
    if (!GlobalService::Instance().IsSyncParseDataOK()) return LogV2::LogError("xxx not ready to sync data");
    Tour empty;
    empty.firstPlayDate = empty.appsflyerId = empty.tournamentId = "";
    Tour before = std::move(empty).SwapWith(Player());
    ProfileSync::SyncNewDataToServer([](const CloudLoginResult* reply) {
        constexpr int kSuccess = 1;
        LogV2::LogError(reply ? fmt::format("xxx res: {}", reply->result_code) : "xxx res: none", true);
        if (reply && reply->result_code == kSuccess) StartAnew();
    });
    std::move(before).SwapWith(Player());
}
void GMActions::GM_ClearAllData() const { StartAnew(); }

// ---------------------------------------------------------------- reports
std::vector<std::string> GMActions::GetFeatureConfigKeys(const FeatureConfig& features) {
    std::vector<std::string> keys;
    for (const auto& [name, feature] : features.All()) keys.emplace_back(feature->Key());
    return keys;
}
void GMActions::PrintRemoteConfig() const {
    const auto& values = RemoteConfigManager::Instance().Values;
    const std::vector<std::string> features = GetFeatureConfigKeys(Singleton::FeatureConfig());
    const auto print = [](const std::string& key, const std::string& value) {
        LogV2::Log(key + " => " + MaskSecrets(key, value), true);
    };
    LogV2::Log("[FeatureConfig]:: ======== [Begin] ========::", true);
    for (const std::string& key : features) {
        if (values && values->Has(key)) print(key, values->At(key));
        else LogV2::LogWarning(key + ": null", true);
    }
    LogV2::Log("[FeatureConfig]:: ======== [End] ========::", true);
    LogV2::Log("[FirebaseRemoteConfig]:: ======== [Begin] ========::", true);
    if (values) {
        for (const auto& [key, value] : *values) {
            if (std::ranges::find(features, key) == features.end()) print(key, value);
        }
    }
    LogV2::Log("[FirebaseRemoteConfig]:: ======== [End] ========::", true);
}
void GMActions::GM_PrintTOVID() const {
    const TovPassport* passport = TovSDK::GetService<TovPassport>();
    if (!passport || !passport->IsInitialized) return LogV2::LogError("TovPassportService not available");
    LogV2::Log("TOV_DEVICE_ID: " + passport->TOV_DEVICE_ID, true);
    LogV2::Log("TOV_ID: " + passport->TOV_ID, true);
    engine::SetClipboardText(passport->TOV_DEVICE_ID);
}
void GMActions::GM_CheckAdsNetwork() const {
    const AdsV2* ads = AdsV2::GetInstance(false);
    if (!ads || !ads->isInited()) return LogV2::Log("ActiveAdsNetworks is empty!", true);
    const AdsV2Config& config = ads->GetAdsV2Config();
    LogV2::Log(
        fmt::format("countryCode: {}, interQueue: {}, rewardQueue: {}", GeoLocationManager::Instance().GetCountryCode(),
                    fmt::join(config.interQueue, ", "), fmt::join(config.rewardQueue, ", ")),
        true);
}
void GMActions::LaunchAppHarbrDashboard() const {
    GMTool::Instance()->Back();
    platform::TheAdQualityService().OpenDashboard();
}

}  // namespace game
