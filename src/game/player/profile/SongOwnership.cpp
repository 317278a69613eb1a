// Which songs are the player's, and what is known of them.

#include "engine/base/math/Random.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/time/Clock.h"
#include "game/config/ConfigManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/TimeManager.h"
#include "game/player/log/LogActionService.h"
#include "game/rewards/ItemBaseData.h"
#include "game/songlists/older/SongListViewFillter.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

constexpr double kRoomRemembered = 600;  // seconds

std::int64_t ServerNow() { return GlobalService::Instance().GetCurrentTimeServer().ticks; }
std::int64_t LocalNow() { return engine::DateTime::Now().ticks; }

}  // namespace

void PlayerDataService::UnLockSongs(const ItemSongData& item) {
    for (const std::string& id : item.SongList) BuySong(id);
    GetPlayerData().NeedSave();
    Save();
}
void PlayerDataService::UnLockSongPack(const ItemSongPackData& item) {
    GetPlayerData().songpack_buy[std::to_string(item.Value)] = LocalNow();
    UnLockSongs(item);
}

bool PlayerDataService::BuySongPack(const ConfigSongPackItem& pack) {
    if (GetRuby() < pack.priceDiamond || !BuySongPackByET(pack)) return false;
    AddRuby(-pack.priceDiamond, false);
    return true;
}
bool PlayerDataService::BuySongPackByET(const ConfigSongPackItem& pack) {
    if (IsBoughtPack(pack.id)) return false;
    PlayerDataModel& player = GetPlayerData();
    player.songpack_buy.Add(std::to_string(pack.id), ServerNow());
    for (const std::string& id : pack.SongIDs()) AddBoughtSong(id, LocalNow());
    player.NeedSave();
    return true;
}
bool PlayerDataService::CheckSongPackBought(const ConfigSongPackItem& pack) {
    return std::ranges::all_of(pack.SongIDs(), [this](const std::string& id) { return IsSongPurchased(id); });
}

bool PlayerDataService::CanBuySong(const ConfigSongDataItem& song) {
    return GetRuby() >= song.priceRuby && !IsSongPurchased(&song);
}
bool PlayerDataService::BuySong(const ConfigSongDataItem& song) {
    if (!CanBuySong(song)) return false;
    BuySong(song.GetCorrectSongId());
    AddRuby(-song.priceRuby, false);
    LogActionService::Instance().logRubySpent(song.priceRuby, RubySpendType::To_Purchase_Song);
    return true;
}
bool PlayerDataService::BuySong(const std::string& songId) {
    if (songId.empty() || IsSongPurchased(songId)) return false;
    AddBoughtSong(songId, ServerNow());
    return true;
}
void PlayerDataService::AddBoughtSong(const std::string& songId, std::int64_t when) {
    const bool isNew = !IsSongPurchased(songId);
    GetPlayerData().song_buy[songId] = when;
    GetPlayerData().NeedSave();
    if (isNew) MessageBus::Announce({MessageBusType::UnlockNewSong, songId});
}
bool PlayerDataService::UnlockWithShard(const ConfigSongDataItem& song) {
    BuySong(song.GetCorrectSongId());
    ForceSave(true);
    return true;
}

bool PlayerDataService::IsSongPurchased(const ConfigSongDataItem* song) {
    return song && IsSongPurchased(song->GetCorrectSongId());
}
bool PlayerDataService::IsSongBought() {
    const auto& songs = ConfigManager::Instance().configSongData();
    return songs && std::ranges::any_of(GetPlayerData().song_buy, [&](const auto& bought) {
               const SongPtr song = songs->GetSongDataItemById(engine::ParseNumber<int>(bought.first).value_or(0));
               return song && song->priceRuby > 0;
           });
}

std::shared_ptr<PlayerSongModel> PlayerDataService::GetSongData(const ConfigSongDataItem* song) {
    return song ? GetPlayerData().GetPlayerSongData(song->GetCorrectSongId()) : nullptr;
}
bool PlayerDataService::IsSongUnlock(const ConfigSongDataItem& song) {
    const std::shared_ptr<PlayerSongModel> record = GetSongData(&song);
    return record && song.levelUnlock == -1 && (record->IsAdReward() || record->unlockMethod > UNLOCK_METHOD::NORMAL);
}
int PlayerDataService::GetNumberOfStars(const ConfigSongDataItem* song) {
    const std::shared_ptr<PlayerSongModel> record = GetSongData(song);
    return record ? record->star : -1;
}
int PlayerDataService::GetTotalStarWithSongId(const ConfigSongDataItem* song) {
    return std::max(0, GetNumberOfStars(song));
}

SongPtr PlayerDataService::GetRandomSongUserCollected() {
    const auto& songs = ConfigManager::Instance().configSongData();
    const SongList collected = songs ? songs->GetAllSongNewCollected() : SongList();
    if (collected.empty()) return nullptr;
    return collected[static_cast<std::size_t>(engine::TheRandom().Int(0, static_cast<int>(collected.size())))];
}

SongPtr PlayerDataService::GetTodaySOTD() {
    PlayerDataModel& player = GetPlayerData();
    const auto& songs = ConfigManager::Instance().configSongData();
    const std::optional<engine::DateTime> first = player.FirstDateSOTD();
    if (!first || !songs) return nullptr;
    const engine::TimeSpan since = TimeManager::Instance().GameTime().Date() - *first;
    const std::string* ids = player.sotdList.Find(since.Days());
    if (!ids) return nullptr;
    const auto [id, contentId] = SongIdsFromText(*ids);
    return songs->GetSongDataItemById(id, contentId);
}

void PlayerDataService::PlaySong(const SongPtr& song) {
    StartPlay(song);
    GlobalService::Instance().isInChartList = SongListViewFillter::ShowsChart();
}

std::string PlayerDataService::RecentRoomNum() {
    if (engine::TheClock().Real() - updateRoomRecent_ > kRoomRemembered) recentRoomNum_.clear();
    return recentRoomNum_;
}
void PlayerDataService::SetRecentRoomNum(std::string room) {
    recentRoomNum_ = std::move(room);
    updateRoomRecent_ = engine::TheClock().Real();
}

}  // namespace game
