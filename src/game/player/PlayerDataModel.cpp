#include "game/player/PlayerDataModel.h"

#include "engine/base/math/Numbers.h"
#include "engine/host/Device.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/player/PlayerDataService.h"
#include "game/player/device/SystemHelper.h"
#include "game/player/inventory/ItemInventory.h"
#include "game/player/inventory/ShopData.h"
#include "game/player/records/AccountSaves.h"
#include "game/rewards/AppShortcutReturnData.h"
#include "game/rewards/GiveAwayRewardsData.h"
#include "game/rewards/QuestPack.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

// The tutorial finds out which songs the player likes.
bool NeedRearrange() {
    const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    return flow && flow->NeedRearrange();
}

std::optional<engine::DateTime> ReadDate(const std::optional<std::string>& text) {
    return text ? engine::DateTime::Parse(*text) : std::nullopt;
}

}  // namespace

PlayerDataModel::PlayerDataModel()
    : AppShortcutReturnData(std::make_shared<game::AppShortcutReturnData>()),
      GiveAwayRewardsData(std::make_shared<game::GiveAwayRewardsData>()) {}

PlayerDataModel::PlayerDataModel(PlayerDataService& keeper) : PlayerDataModel() {
    service = keeper;
    device_id = device_sync_name = SystemHelper::deviceUniqueID();
    // The first song is there to be played, unless the tutorial is to find out which one that should be.
    ConfigManager& config = ConfigManager::Instance();
    const auto& songs = config.configSongData();
    if (songs && !songs->records.empty() && !NeedRearrange()) {
        const ConfigSongDataItem& first = *songs->records.front();
        last_song_played_id = first.IdToString();
        SetSongData(first.IdToString(), std::make_shared<PlayerSongModel>(first.id, 0, 0, 0, 0, false, first.zrmID));
    }
    SetupDeviceInfo();
}

void PlayerDataModel::SetRuby(int v) {
    if (v > ruby) SetTotalRuby(engine::SaturatingAdd(total_ruby, v - ruby));
    Change(ruby, v);
}

SyncLocalData& PlayerDataModel::SyncLocalData() {
    if (!sync_local_data) sync_local_data = std::make_shared<game::SyncLocalData>();
    return *sync_local_data;
}
ShopData& PlayerDataModel::ShopData() {
    std::shared_ptr<game::ShopData>& shop = SyncLocalData().shopData;
    if (!shop) Store(shop, std::make_shared<game::ShopData>());
    return *shop;
}
ItemInventory& PlayerDataModel::Inventory() {
    if (!inventory) inventory = std::make_shared<ItemInventory>();
    return *inventory;
}
const std::string& PlayerDataModel::DeviceSyncName() {
    if (device_sync_name.empty()) device_sync_name = SystemHelper::deviceUniqueID();
    return device_sync_name;
}

engine::DateTime PlayerDataModel::WordHuntLastCycleTime() const {
    return ReadDate(wordHuntLastCycleTime).value_or(engine::DateTime());
}
std::optional<engine::DateTime> PlayerDataModel::FirstDateSOTD() const { return ReadDate(firstDateSOTD); }
void PlayerDataModel::SetFirstDateSOTD(std::optional<engine::DateTime> v) {
    firstDateSOTD = v ? OptionalText(v->ToText("G")) : std::nullopt;
}
engine::DateTime PlayerDataModel::UserFirstPlayDate() {
    const engine::DateTime today = engine::DateTime::Now().Date();
    if (!userFirstPlayDate || userFirstPlayDate->empty()) SetUserFirstPlayDate(today);
    return ReadDate(userFirstPlayDate).value_or(today);
}

void PlayerDataModel::UpdateWinLose(bool win) {
    Store(win ? online_win : online_lose, (win ? online_win : online_lose) + 1);
}

void PlayerDataModel::SetRewardToLoop() {
    if (!dailyRewardNormal) dailyRewardNormal = std::make_shared<DailyRewardNormalUserClaimed>();
    Store(dailyRewardNormal->loop, true);
}
void PlayerDataModel::ActiveReward(bool claimed) {
    if (!dailyRewardNormal) dailyRewardNormal = std::make_shared<DailyRewardNormalUserClaimed>();
    Store(dailyRewardNormal->claimed, claimed);
}
void PlayerDataModel::ResetTimeDailyReward(std::int64_t time) {
    if (dailyRewardNormal) dailyRewardNormal->timeOpen = time;
    NeedSave();
}
void PlayerDataModel::ClaimedLevelReward(int rewardedLevel) {
    Made(level_reward_claimed).push_back(rewardedLevel);
    NeedSave();
}
void PlayerDataModel::ClaimSongPackToday() {
    lastTimeClaimSongPackReward = engine::DateTime::Now().ticks;
    ++numDayClaimSongPackReward;
    NeedSave();
}

void PlayerDataModel::AddUnlockAvatar(const std::string& id) {
    if (unlockedAvatars.Has(id)) return;
    unlockedAvatars.Add(id, id);
    NeedSave();
}
bool PlayerDataModel::AddLinkAccount(const AccountInfo* account) {
    if (!account || linked_accounts.Has(account->type)) return false;
    linked_accounts.Add(account->type, *account);
    return true;
}
bool PlayerDataModel::RemoveLinkAccount(const std::string& type, const std::string& id) {
    const AccountInfo* linked = linked_accounts.Find(type);
    return !id.empty() && linked && linked->account_id == id && linked_accounts.Remove(type);
}

void PlayerDataModel::SetupDeviceInfo() {
    const engine::Device& device = engine::TheDevice();
    device_model = device.model;
    device_os = device.system;
    device_name = device.name;
}

}  // namespace game

template <>
const engine::Type& engine::TypeFor<game::PlayerDataModel>::Get() {
    static const Type type = Make();
    return type;
}
