// The profile's records of songs.
#include "engine/base/math/Numbers.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/social/LeaderboardServices.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/songs/Stars.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUnlockRule.h"

namespace game {
namespace {

std::string KeyOf(int id, std::string_view contentId) { return id > 0 ? std::to_string(id) : std::string(contentId); }

template <class Records>
int SumOf(const Records& records, int PlayerSongModel::* member) {
    int sum = 0;
    for (const auto& [id, record] : records) sum += std::clamp((*record).*member, 0, kStars);
    return sum;
}

// Looks first and removes afterwards, as the map may not change while it is walked.
template <class Test>
bool RemoveIf(PlayerDataModel::SongMap<PlayerDataModel::SongRecord>& records, Test test) {
    std::vector<std::string> gone;
    for (const auto& [id, record] : records) {
        if (test(record)) gone.push_back(id);
    }
    for (const std::string& id : gone) records.Remove(id);
    return !gone.empty();
}

// A play makes only those songs the player's that need no record to be played.
int MethodOfFirstPlay(const PlayerDataModel& player, const std::string& key, int id, const std::string& contentId) {
    const auto& songs = ConfigManager::Instance().configSongData();
    const SongPtr song = songs ? songs->GetSongDataItemById(id, contentId) : nullptr;
    const auto kind = song ? static_cast<UnlockKind>(song->levelUnlock) : UnlockKind::Pack;
    const bool isGiven = kind != UnlockKind::Video && kind != UnlockKind::PackReward;
    return isGiven || player.song_buy.Has(key) ? UNLOCK_METHOD::NORMAL : UNLOCK_METHOD::TRIED;
}

}  // namespace

void PlayerDataModel::AfterReading() {
    // What is newer goes before what an older version wrote.
    for (const RankPlayerSongModel& old : song_data.value_or(std::vector<RankPlayerSongModel>())) {
        if (!new_song_data.Has(old.Key)) new_song_data.Add(old.Key, old.Value);
    }
    song_data.reset();
    RemoveIf(new_song_data, [](const SongRecord& record) { return !record; });
}

PlayerDataModel::SongRecord PlayerDataModel::GetPlayerSongData(std::string_view id) {
    const SongRecord* found = SongData().Find(id);
    return found ? *found : nullptr;
}
PlayerDataModel::SongRecord PlayerDataModel::GetPlayerSongData(int id, std::string_view contentId) {
    return GetPlayerSongData(KeyOf(id, contentId));
}

std::vector<PlayerDataModel::SongRecord> PlayerDataModel::PlayerSongs() {
    std::vector<SongRecord> songs;
    for (const auto& [id, record] : SongData()) songs.push_back(record);
    return songs;
}

PlayerDataModel::SongRecord& PlayerDataModel::MakeSongData(const ConfigSongDataItem& song, const std::string& key,
                                                           bool watchedAd) {
    SongRecord record = GetPlayerSongData(key);
    if (record && record->IsOwned()) return SongData()[key];
    if (!record) {
        record =
            std::make_shared<PlayerSongModel>(song.id, 0, 0, PlayerSongModel::kNeverPlayed, 0, watchedAd, song.zrmID);
    }
    // Also one that was tried before is new to its owner, unless that was just now.
    record->played &= LastSongPlayNewID() == SongIds(song.id, song.zrmID);
    SongData().Remove(key);  // the latest stands last
    MessageBus::Announce({MessageBusType::UnlockNewSong, key});
    return SongData()[key] = std::move(record);
}
void PlayerDataModel::SetSongData(const ConfigSongDataItem& song, bool watchedAd, int unlockMethod) {
    const SongRecord known = GetPlayerSongData(song.GetCorrectSongId());
    if (known && known->IsOwned()) return;
    const SongRecord& record = MakeSongData(song, song.GetCorrectSongId(), watchedAd);
    record->isWatchRewarded = watchedAd;
    record->unlockMethod = unlockMethod;
}
void PlayerDataModel::SetUnlockMethod(const ConfigSongDataItem* song, int method, std::string unlockType) {
    if (!song) return;
    const SongRecord& record = MakeSongData(*song, song->GetCorrectSongId(), false);
    record->songUnlockType = std::move(unlockType);
    record->unlockMethod = method;
    NeedSave();
}

bool PlayerDataModel::SongPlayed(std::string_view id) {
    const SongRecord record = GetPlayerSongData(id);
    return record && record->score >= 0;
}
void PlayerDataModel::MarkSongPlayed(int id, std::string_view contentId) {
    const SongRecord record = GetPlayerSongData(id, contentId);
    if (!record) return;
    record->played = true;
    record->playedCount = engine::SaturatingAdd(record->playedCount, 1);
    NeedSaveOnly();  // the play may have changed nothing else
}
std::vector<std::string> PlayerDataModel::GetPlayedSongIDs() {
    std::vector<std::string> ids;
    for (const auto& [id, record] : SongData()) {
        if (record->played) ids.push_back(id);
    }
    return ids;
}

UpdateSongDataResult PlayerDataModel::UpdateSongDataScore(int id, int crowns, int stars, int score, bool watchedAd,
                                                          const std::string& contentId) {
    AddSongXP(KeyOf(id, contentId), stars, crowns);  // measured against what was reached before
    const UpdateSongDataResult result = RaiseSongData(id, crowns, stars, score, watchedAd, contentId);
    LevelRankingService::Instance().AddorUpdateMeScore(KeyOf(id, contentId), crowns, stars, score);
    return result;
}

UpdateSongDataResult PlayerDataModel::RaiseSongData(int id, int crowns, int stars, int score, bool watchedAd,
                                                    const std::string& contentId) {
    const MultiplierSystem& multiplied = MultiplierSystem::Instance();
    const std::string key = KeyOf(id, contentId);
    SongRecord record = GetPlayerSongData(key);
    bool changed = !record;
    if (!record) {
        record = std::make_shared<PlayerSongModel>(id, 0, 0, 0, 0, watchedAd, contentId);
        record->unlockMethod = MethodOfFirstPlay(*this, key, id, contentId);
        SetSongData(key, record);
    }

    const int best = multiplied.IsUsingMultiplier() ? record->scoreMult : record->score;
    if (best < score) {
        if (engine::DateTime::Now().Date() <= UserFirstPlayDate()) first_score += score - best;
        if (record->score <= score) {
            if (record->played) record->highScoreCount = engine::SaturatingAdd(record->highScoreCount, 1);
            const int plain = multiplied.TotalMultiplier() ? score / multiplied.TotalMultiplier() : 0;
            record->score = std::max(record->score, plain);
            record->scoreMult = score;
        } else {
            record->scoreMult = record->score;  // the best with a multiplier is never below the plain one
        }
        changed = true;
    }

    UpdateSongDataResult result{
        .NewStar = std::max(0, stars - record->star),
        .RepeatedStar = std::min(stars, record->star),
        .NewCrown = std::max(0, crowns - record->crown),
        .RepeatedCrown = std::min(crowns, record->crown),
    };
    record->star += result.NewStar;
    record->crown += result.NewCrown;
    changed |= result.NewStar > 0 || result.NewCrown > 0;
    const bool rewardChanged = std::exchange(record->isWatchRewarded, watchedAd) != watchedAd;
    if (changed || rewardChanged) {
        NeedSave();
        result.IsNewHighScore = true;
    }
    if (changed) LeaderboardServices::StartLeaderboardSync();
    return result;
}

void PlayerDataModel::UpdateNumAdsCheckPoint(std::string_view id, int count) {
    if (const SongRecord record = GetPlayerSongData(id)) Store(record->numAdsCheckPoint, count);
}
int PlayerDataModel::SongStarAndCrownCount(std::string_view id) {
    const SongRecord record = GetPlayerSongData(id);
    return record ? record->star + record->crown : 0;
}

int PlayerDataModel::GetTotalStar() { return SumOf(SongData(), &PlayerSongModel::star); }
int PlayerDataModel::GetTotalCrown() { return SumOf(SongData(), &PlayerSongModel::crown); }
float PlayerDataModel::GetTotalScore() {
    float sum = 0;
    for (const auto& [id, record] : SongData()) sum += static_cast<float>(std::max(record->score, 0));
    return sum;
}
int PlayerDataModel::GetTotalUniqueSongPlayed() {
    return static_cast<int>(std::ranges::count_if(SongData(), [](auto& entry) { return entry.second->score > 0; }));
}
std::int64_t PlayerDataModel::GetTotalRanking() {
    CheckRemoveOldSong();
    return std::int64_t{GetTotalCrown()} * 10000 + 100;
}
int PlayerDataModel::RatingPopupCount() const {
    int count = 0;
    for (const auto& [id, record] : new_song_data)
        count = engine::SaturatingAdd(count, engine::SaturatingAdd(record->highScoreCount, record->played));
    return count;
}

void PlayerDataModel::CheckRemoveOldSong() {
    ConfigManager& config = ConfigManager::Instance();
    if (sessionRemoveOidSong || !config.GameConfigs().ENABLE_REMOVE_OLDSONGS || !config.configSongData()) return;
    sessionRemoveOidSong = true;
    const std::vector<std::string> ids = config.configSongData()->GetAllIdSongs();
    const std::set<std::string> left(ids.begin(), ids.end());
    if (RemoveIf(SongData(), [&](const SongRecord& record) { return !left.contains(record->GetCorrectId()); }))
        NeedSave();
}

void PlayerDataModel::SaveSongCheckpoint(const std::string& songId, int score, int stars, bool force) {
    std::shared_ptr<CheckpointDataModel>& kept = songCheckpointsMap[songId];
    if (kept && !force && std::pair(stars, score) <= std::pair(kept->star, kept->score)) return;
    kept = std::make_shared<CheckpointDataModel>(CheckpointDataModel{songId, score, stars});
    NeedSaveOnly();
}
std::shared_ptr<CheckpointDataModel> PlayerDataModel::GetSongCheckpoint(std::string_view songId) const {
    const auto* found = songCheckpointsMap.Find(songId);
    return found ? *found : nullptr;
}

bool PlayerDataModel::SetFavorite(const ConfigSongDataItem* song, bool on, const std::string& source) {
    if (!song) return false;
    const std::string& id = song->GetCorrectSongId();
    const bool changes = IsFavorite(id) != on;
    if (changes) {
        if (on) favorite.push_back(id);
        else std::erase(favorite, id);
        AnalyticsHelper::LogAnalyticDic(on ? "Favorite_chose" : "Favorite_remove",
                                        {{"from", source}, {"song", song->songName}});
        MessageBus::Announce({MessageBusType::FavoriteChanged, {}});
    }
    NeedSave();
    return changes && on;
}
bool PlayerDataModel::IsFavorite(std::string_view songId) const {
    return std::ranges::find(favorite, songId) != favorite.end();
}

const std::vector<SongHistoryData>& PlayerDataModel::ListSongPlayed() {
    std::ranges::stable_sort(listSongPlayed, std::greater(), &SongHistoryData::lastTimePlayed);
    listSongPlayed.resize(std::min<std::size_t>(listSongPlayed.size(), GameConst::LIMIT_LIST_SONG_PLAYED));
    return listSongPlayed;
}

std::optional<SongIds> PlayerDataModel::LastSongPlayNewID() const {
    const std::string ids = engine::Trim(last_song_played_id_new.value_or(""));
    if (!ids.empty()) return SongIdsFromText(ids);
    const std::optional<int> old = engine::ParseNumber<int>(engine::Trim(last_song_played_id.value_or("")));
    if (!old) return {};
    const auto& songs = ConfigManager::Instance().configSongData();
    const SongPtr song = songs ? songs->GetSongDataItemById(*old) : nullptr;
    return SongIds(*old, song ? song->zrmID : "");
}
void PlayerDataModel::SetLastSongPlayNewID(const std::optional<SongIds>& song) {
    last_song_played_id_new = song ? SongIdsToText(*song) : "";
}

}  // namespace game
