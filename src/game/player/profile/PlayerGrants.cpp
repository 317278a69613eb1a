// What the player gets and spends.
#include <nlohmann/json.hpp>

#include "engine/base/json/Json.h"
#include "engine/base/math/Numbers.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/log/LogActionService.h"
#include "game/player/records/ChangedData.h"
#include "game/rewards/ItemBaseData.h"
#include "game/songs/packs/ConfigSongPack.h"

namespace game {
namespace {

void Announce(MessageBusType type, int before, int now) { MessageBus::Announce({type, ChangedData{before, now}}); }
void SetUserProperty(const char* name, int value) {
    AnalyticsHelper::AddFirebaseUserProperties(name, std::to_string(value));
}

// Where the social network tells what the profile keeps of an account.
constexpr std::pair<const char*, void (PlayerDataModel::*)(std::string)> kAccountFields[] = {
    {"/name", &PlayerDataModel::SetFacebookName},
    {"/first_name", &PlayerDataModel::SetFacebookFirstName},
    {"/middle_name", &PlayerDataModel::SetFacebookMiddleName},
    {"/last_name", &PlayerDataModel::SetFacebookLastName},
    {"/location/name", &PlayerDataModel::SetFacebookLocation},
    {"/id", &PlayerDataModel::SetFacebookId},
    {"/email", &PlayerDataModel::SetEmail},
};

}  // namespace

void PlayerDataService::AddCoin(int amount) {
    if (amount == 0) return;
    PlayerDataModel& player = GetPlayerData();
    oldCoin_ = player.coin;
    player.SetCoin(engine::SaturatingAdd(oldCoin_, amount));
    player.SetCoinAchive(engine::SaturatingAdd(player.coin_achive, std::max(amount, 0)));
    Save();
    LogActionModel& log = LogActionService::Instance().GetLogAction();
    if (amount < 0) log.LogCoinSpent(-amount);
    else log.LogReceiveCoin(amount);
    Announce(MessageBusType::CoinChanged, oldCoin_, player.coin);
    SetUserProperty("Cown", player.coin);
    SetUserProperty("Ccol", player.coin_achive);
}

void PlayerDataService::AddRuby(int amount, bool isDelay) {
    PlayerDataModel& player = GetPlayerData();
    if (amount < 0) player.SetRubiesSpend(engine::SaturatingAdd(player.rubies_spend, amount));
    else player.SetRubiesAchive(engine::SaturatingAdd(player.rubies_achive, amount));
    const int before = player.ruby;
    player.SetRuby(engine::SaturatingAdd(before, amount));
    Save();
    Announce(isDelay ? MessageBusType::DiamondChangedDelayForMenuShow : MessageBusType::DiamondChanged, before,
             player.ruby);
    SetUserProperty("Rown", player.ruby);
    SetUserProperty("Rcol", player.rubies_achive);
}

void PlayerDataService::AddGachaKey(int amount) {
    GetPlayerData().SetGacha_key(std::max(0, engine::SaturatingAdd(GetGachaKey(), amount)));
    Save();
    MessageBus::Announce({MessageBusType::GachaKeyChange, {}});
}

void PlayerDataService::UpdatePlayerData(const std::vector<std::shared_ptr<ItemBaseData>>& items, bool isFirstBuy) {
    for (const std::shared_ptr<ItemBaseData>& item : items) {
        if (!item || (item->Consumable && !isFirstBuy)) continue;
        const std::string& type = item->ItemType;
        if (type == ItemType::COIN) {
            AddCoin(item->Value);
        } else if (type == ItemType::DIAMOND) {
            AddRuby(item->Value, false);
        } else if (type == ItemType::GACHA_KEY) {
            AddGachaKey(item->Value);
        } else if (type == ItemType::EXP) {
            if (auto* exp = dynamic_cast<ItemExpData*>(item.get())) {
                exp->result = GetPlayerData().AddExpLevel(exp->Value, exp->NeedForce, exp->IsX2);
            }
        } else if (type == ItemType::UNLOCK_SONG) {
            if (const auto* songs = dynamic_cast<ItemSongData*>(item.get())) UnLockSongs(*songs);
        } else if (type == ItemType::UNLOCK_SONGPACK) {
            const auto& packs = ConfigManager::Instance().configSongPack;
            const auto pack = packs ? packs->GetPackById(item->Value) : nullptr;
            if (!pack) continue;
            ItemSongPackData songs(type);
            songs.Value = item->Value;
            songs.SongList = pack->SongIDs();
            UnLockSongPack(songs);
        }
    }
}

void PlayerDataService::AddLevelRewardForUser(const ConfigLevelRewardModel& reward) {
    AddRuby(reward.diamond, false);
    AddCoin(reward.coin);
    PlayerDataModel& player = GetPlayerData();
    if (reward.song > 0) {
        AddBoughtSong(std::to_string(reward.song), GlobalService::Instance().GetCurrentTime().ticks);
        MessageBus::Announce({MessageBusType::OnBuySong, {}});
    }
    player.ClaimedLevelReward(reward.level);
    Save();
}
RewardLevelState PlayerDataService::GetStateLevelReward(int level) {
    const PlayerDataModel& player = GetPlayerData();
    const std::vector<int> claimed = player.level_reward_claimed.value_or(std::vector<int>());
    if (std::ranges::find(claimed, level) != claimed.end()) return RewardLevelState::Claimed;
    return player.Level() >= level ? RewardLevelState::Unlock : RewardLevelState::Lock;
}

void PlayerDataService::LinkFacebook(const engine::Json& data) {
    for (const auto& [place, set] : kAccountFields) {
        const engine::Json::json_pointer field(place);
        if (data.contains(field) && data.at(field).is_string())
            (GetPlayerData().*set)(data.at(field).get<std::string>());
    }
    Save();
}
void PlayerDataService::UnlinkFacebook() {
    for (const auto& [place, set] : kAccountFields) (GetPlayerData().*set)("");
    Save();
}
void PlayerDataService::AddWinLoseOnlineResult(bool win) {
    GetPlayerData().UpdateWinLose(win);
    Save();
}

bool PlayerDataService::GetDevMode() { return developer::Has(developer::kDevMode); }
bool PlayerDataService::IsUseTestSongList() { return developer::Has(developer::kTestSongList); }
bool PlayerDataService::IsHideBottomBar() {
    return !GetDevMode() && GetPlayerData().LevelNew() < ConfigManager::Instance().GameConfigsFrb().levelShowBottomBar;
}

}  // namespace game
