#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/types/Ref.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/player/records/ProfileRecords.h"
#include "game/player/records/SongIds.h"
#include "game/player/records/SyncLocalData.h"

namespace game {

class PlayerDataService;
struct AccountSaves;
struct AppShortcutReturnData;
struct ConfigSongDataItem;
struct GiveAwayRewardsData;
struct ItemInventory;
struct QuestPack;

// What a play has added to the record of its song.
struct UpdateSongDataResult {
    bool IsNewHighScore = false;  // something in the record got better
    int NewStar = 0, RepeatedStar = 0;
    int NewCrown = 0, RepeatedCrown = 0;
};

// Everything the game keeps about its player; the one in force is PlayerDataService::GetPlayerData(). Members are read
// as they are. What has a Set... is changed through it, so that the profile knows it has to be saved. The members'
// names and order are those of the file.
struct PlayerDataModel {
    template <class T>
    using SongMap = engine::OrderedMap<std::string, T>;  // by ConfigSongDataItem::GetCorrectSongId
    using SongRecord = std::shared_ptr<PlayerSongModel>;
    using OptionalText = std::optional<std::string>;

    PlayerDataModel();
    explicit PlayerDataModel(PlayerDataService& service);  // the profile of a new player
    void AfterReading();
    void NeedSave() { is_need_save = is_need_sync = true; }
    void NeedSaveOnly() { is_need_save = true; }

    // --- events and quests
    std::shared_ptr<game::AppShortcutReturnData> AppShortcutReturnData;
    std::shared_ptr<game::GiveAwayRewardsData> GiveAwayRewardsData;
    OptionalText huntingWord;
    std::optional<std::vector<std::string>> huntedLetters;
    int countCycleWordHunt = -1;
    std::optional<std::vector<int>> claimedWordHunts;
    OptionalText wordHuntLastCycleTime;
    engine::OrderedMap<int, std::string> sotdList;  // songs of the day by day, "id|content id"
    OptionalText firstDateSOTD;
    int tutorial2Step = 0;
    bool isQuestTutDone = false;
    OptionalText lastNewSongPlayed, last3StarsPlayed;
    OptionalText userFirstPlayDate;
    OptionalText tournament_id;
    int crownsTournament = 0, crownsOldTournament = 0;
    int claimedPersonalReward = 0, oldClaimedPersonalReward = 0;
    int first_score = 0;  // gained on the first day
    OptionalText tournamentUsername;
    OptionalText appsflyer_id;
    int multiplier = 0;
    std::shared_ptr<QuestPack> currentQuests;
    int questCycle = 0;
    std::shared_ptr<ItemInventory> inventory;
    int index_update = 1;  // for those who sync it
    bool isFirstTimeMenu = true;

    // --- what was played and liked
    std::vector<SongHistoryData> listSongPlayed, listSongPlayedKid;
    std::vector<std::string> favorite, favoriteKid;
    engine::OrderedMap<int, std::string> demographicData;
    int kidModeAvatarId = 0;
    std::string kidProfileName;
    std::optional<std::vector<int>> dailyMix_ListSongPlayed, dailyMix_ListSong;

    // --- who the player is
    std::string device_id, device_sync_name;
    std::string facebook_id, facebook_name;
    int total_ruby = 0;
    std::string facebook_firstName, facebook_middleName, facebook_lastName, facebook_location;
    std::string birth_day, email;
    OptionalText last_song_played_id;      // as older versions kept it: read, never written
    OptionalText last_song_played_id_new;  // "id|content id"

    // --- what the player has
    int coin = 0, coin_achive = 0;
    int level = 1, exp_next_level = 0;
    int ruby = 0;
    std::int64_t last_time_disconnect = 0;
    std::int64_t last_login = 0;  // seconds since 1970 by the device's clock
    int rubies_achive = 0, rubies_spend = 0;
    std::string device_model, device_name, device_os;
    std::shared_ptr<game::SyncLocalData> sync_local_data = std::make_shared<game::SyncLocalData>();
    engine::OrderedMap<int, int> countAlbums;  // how often the songs of each album were played
    engine::OrderedMap<std::string, int> countArtist, countGenre;
    int online_win = 0, online_lose = 0;
    std::optional<std::vector<RankPlayerSongModel>> song_data;  // as older versions kept them
    SongMap<SongRecord> new_song_data;
    std::optional<SongMap<SongRecord>> song_data_kid;
    int cacheRatingPopupCount = 0, ratingPopupShowCount = 0;
    SongMap<std::shared_ptr<CheckpointDataModel>> songCheckpointsMap, songCheckpointsMapKid;
    int elo_system = 0;
    engine::OrderedMap<std::string, std::int64_t> song_buy, songpack_buy;  // what was bought, and when, in ticks
    int total_friend = 0;
    std::string one_signal;
    OptionalText one_signal_user_id, push_id;
    std::shared_ptr<DailyRewardWithAds> dailyRewardAds;
    std::shared_ptr<DailyRewardNormalUserClaimed> dailyRewardNormal;
    int gacha_key = 0;
    std::optional<std::vector<int>> level_reward_claimed;
    bool is_need_save = false;
    bool is_need_sync = false;
    bool IsMigrated = false;
    int levelNew = 1;
    std::string country, username, avatarId;
    bool isCreated = false;
    engine::OrderedMap<std::string, std::string> unlockedAvatars;
    int xp = 0;
    OptionalText account_type;
    engine::OrderedMap<std::string, AccountInfo> linked_accounts;  // the accounts by their type
    int count_free_song_played_continues = 0;
    bool is_user_in_offer_song_pack_reward = false;
    std::int64_t lastTimeClaimSongPackReward = 0;
    int numDayClaimSongPackReward = 0;
    std::shared_ptr<AccountSaves> account_saves;  // in the backend's copy only

    // --- setters after which the profile is saved only if the value has changed
    void SetDeviceId(std::string v) { Change(device_id, std::move(v)); }
    void SetFacebookId(std::string v) { Change(facebook_id, std::move(v)); }
    void SetFacebookName(std::string v) { Change(facebook_name, std::move(v)); }
    void SetFacebookFirstName(std::string v) { Change(facebook_firstName, std::move(v)); }
    void SetFacebookMiddleName(std::string v) { Change(facebook_middleName, std::move(v)); }
    void SetFacebookLastName(std::string v) { Change(facebook_lastName, std::move(v)); }
    void SetFacebookLocation(std::string v) { Change(facebook_location, std::move(v)); }
    void SetBirthday(std::string v) { Change(birth_day, std::move(v)); }
    void SetEmail(std::string v) { Change(email, std::move(v)); }
    void SetLastSongPlayId(OptionalText v) { Change(last_song_played_id, std::move(v)); }
    void SetCoin(int v) { Change(coin, v); }
    void SetCoinAchive(int v) { Change(coin_achive, v); }
    void SetRuby(int v);  // what is gained counts toward all diamonds ever
    void SetRubiesAchive(int v) { Change(rubies_achive, v); }
    void SetRubiesSpend(int v) { Change(rubies_spend, v); }
    void SetTotalRuby(int v) { Change(total_ruby, v); }
    void SetLevel(int v) { Change(level, v); }
    void SetExpNextLevel(int v) { Change(exp_next_level, v); }
    void SetLastTimeDisconnect(std::int64_t v) { Change(last_time_disconnect, v); }
    void SetLastLogin(std::int64_t v) { Change(last_login, v); }
    void SetSyncLocalData(std::shared_ptr<game::SyncLocalData> v) { Change(sync_local_data, std::move(v)); }
    void SetTotalFriend(int v) { Change(total_friend, v); }
    void SetOneSignal(std::string v) { Change(one_signal, std::move(v)); }
    void SetOneSignalUserID(OptionalText v) { Change(one_signal_user_id, std::move(v)); }
    void SetPush_id(OptionalText v) { Change(push_id, std::move(v)); }
    void SetCountry(std::string v) { Change(country, std::move(v)); }
    void SetUsername(std::string v) { Change(username, std::move(v)); }
    void SetAvatarId(std::string v) { Change(avatarId, std::move(v)); }
    void SetIsCreated(bool v) { Change(isCreated, v); }
    void SetTotalFreeSongPlayedContinues(int v) { Change(count_free_song_played_continues, v); }

    // --- setters after which the profile is always saved
    void SetDailyRewardAds(std::shared_ptr<DailyRewardWithAds> v) { Store(dailyRewardAds, std::move(v)); }
    void SetDailyRewardNormal(std::shared_ptr<DailyRewardNormalUserClaimed> v) {
        Store(dailyRewardNormal, std::move(v));
    }
    void SetGacha_key(int v) { Store(gacha_key, v); }
    void SetLevel_reward_claimed(std::vector<int> v) { Store(level_reward_claimed, std::move(v)); }
    void SetSongBuy(engine::OrderedMap<std::string, std::int64_t> v) { Store(song_buy, std::move(v)); }
    void SetSongPackBuy(engine::OrderedMap<std::string, std::int64_t> v) { Store(songpack_buy, std::move(v)); }
    void SetIsUserInOfferSongPackReward(bool v) { Store(is_user_in_offer_song_pack_reward, v); }
    void SetElo_system(int v) { Store(elo_system, v < 101 ? 100 : v); }

    // --- members that are made or mended when they are asked for
    std::int64_t LastTimeDisconnect() { return last_time_disconnect = std::max<std::int64_t>(last_time_disconnect, 0); }
    int Elo_system() { return elo_system = std::max(elo_system, 100); }
    game::SyncLocalData& SyncLocalData();
    game::ShopData& ShopData();
    ItemInventory& Inventory();
    std::vector<int>& DailyMix_ListSongPlayed() { return Made(dailyMix_ListSongPlayed); }
    std::vector<int>& DailyMix_ListSong() { return Made(dailyMix_ListSong); }
    const std::string& DeviceSyncName();
    engine::DateTime WordHuntLastCycleTime() const;
    void SetWordHuntLastCycleTime(engine::DateTime v) { wordHuntLastCycleTime = v.ToText("G"); }
    std::optional<engine::DateTime> FirstDateSOTD() const;
    void SetFirstDateSOTD(std::optional<engine::DateTime> v);
    engine::DateTime UserFirstPlayDate();  // today for who has not played yet
    void SetUserFirstPlayDate(engine::DateTime v) { userFirstPlayDate = v.ToText("G"); }

    // --- songs: what was reached in them
    SongMap<SongRecord>& SongData() { return new_song_data; }
    SongRecord GetPlayerSongData(std::string_view id);  // null without one
    SongRecord GetPlayerSongData(int id, std::string_view contentId);
    int PlayerSongCount() { return static_cast<int>(SongData().size()); }
    std::vector<SongRecord> PlayerSongs();
    void ClearPlayerSongs() { SongData().clear(); }
    void SetSongData(const std::string& id, SongRecord record) { SongData()[id] = std::move(record); }
    void SetSongData(const ConfigSongDataItem& song, bool watchedAd, int unlockMethod);
    void SetUnlockMethod(const ConfigSongDataItem* song, int method, std::string unlockType = {});
    bool SongPlayed(std::string_view id);
    void MarkSongPlayed(int id, std::string_view contentId);
    std::vector<std::string> GetPlayedSongIDs();
    UpdateSongDataResult UpdateSongDataScore(int id, int crowns, int stars, int score, bool watchedAd,
                                             const std::string& contentId);
    // The same without experience: for a play that was entered before and has gone on.
    UpdateSongDataResult RaiseSongData(int id, int crowns, int stars, int score, bool watchedAd,
                                       const std::string& contentId);
    void UpdateNumAdsCheckPoint(std::string_view id, int count);
    int SongStarAndCrownCount(std::string_view id);
    int GetTotalStar();   // three a song at most
    int GetTotalCrown();  // likewise
    float GetTotalScore();
    int GetTotalUniqueSongPlayed();
    std::int64_t GetTotalRanking();
    int RatingPopupCount() const;
    void OnSongDataChanged() {}  // the sums above are never kept

    // --- songs: where to go on, which are liked, which were played
    void SaveSongCheckpoint(const std::string& songId, int score, int stars, bool force);
    std::shared_ptr<CheckpointDataModel> GetSongCheckpoint(std::string_view songId) const;
    bool HasSongCheckpoint(std::string_view songId) const { return GetSongCheckpoint(songId) != nullptr; }
    bool SetFavorite(const ConfigSongDataItem* song, bool on, const std::string& source);
    bool IsFavorite(std::string_view songId) const;
    const std::vector<SongHistoryData>& ListSongPlayed();  // the latest first, 120 at most
    std::optional<SongIds> LastSongPlayNewID() const;
    void SetLastSongPlayNewID(const std::optional<SongIds>& song);

    // --- level and experience
    int Level() const;     // also what the level service says
    int LevelNew() const;  // likewise
    int GetCurrentLevelRange() const;
    static int GetRequiredXP(int range);
    int NextLevelXP() const { return GetRequiredXP(GetCurrentLevelRange()); }
    float GetXPProgress() const { return static_cast<float>(xp) / static_cast<float>(NextLevelXP()); }
    int CalculateXP(std::string_view songId, int stars, int crowns);
    static int CalculateXP(int previousStars, int previousCrowns, int stars, int crowns);
    static int CalculateStarXP(int previous, int current) { return CalculateXPForLevel(previous, current, 5, 10); }
    static int CalculateCrownXP(int previous, int current) { return CalculateXPForLevel(previous, current, 10, 20); }
    static int CalculateXPForLevel(int previous, int current, int base, int additional);
    void AddSongXP(std::string_view songId, int stars, int crowns);
    void AddXP(int gained);
    void CheckForLevelUp();
    void MigrateToNewLevelSystem();
    std::vector<int> AddExpLevel(int, bool, bool) { return {}; }  // items give no experience

    // --- a time without ads between songs; whoever asks after its end clears it, so no clock that is set back renews
    // it
    void ActivateNoInterAds(double minutes);
    float GetTimeNoFs();  // seconds left
    bool IsNoInterAdsActive();

    // --- the rest
    void UpdateWinLose(bool win);
    void SetRewardToLoop();
    void ActiveReward(bool claimed);
    void ResetTimeDailyReward(std::int64_t time);
    void ClaimedLevelReward(int rewardedLevel);
    void AddUnlockAvatar(const std::string& id);
    bool AddLinkAccount(const AccountInfo* account);
    bool RemoveLinkAccount(const std::string& type, const std::string& id);
    bool CheckLinkAccount(const std::string&, const std::string&) const { return false; }  // accounts stay apart
    bool LinkAccountIfNeed(const std::string&, const std::string&, const std::string&, const std::string&) const {
        return false;
    }
    void ClaimSongPackToday();
    void ResetFreeSongPlayedContinues() { count_free_song_played_continues = 0; }
    bool IsUnlockSongByRewardAds() { return SyncLocalData().CountVideoAdsSongUnlock()->GetNumVideoAdsUnlock() > 0; }
    void SetupDeviceInfo();
    void CheckRemoveOldSong();  // forgets songs that left the catalogue, where that is wanted

    engine::Ref<PlayerDataService> service;  // the service that keeps this profile
    bool sessionRemoveOidSong = false;       // old songs were looked for in this run

    DESCRIBED(PlayerDataModel, AppShortcutReturnData, GiveAwayRewardsData, huntingWord, huntedLetters,
              countCycleWordHunt, claimedWordHunts, wordHuntLastCycleTime, sotdList, firstDateSOTD, tutorial2Step,
              isQuestTutDone, lastNewSongPlayed, last3StarsPlayed, userFirstPlayDate, tournament_id, crownsTournament,
              crownsOldTournament, claimedPersonalReward, oldClaimedPersonalReward, first_score, tournamentUsername,
              appsflyer_id, multiplier, currentQuests, questCycle, inventory, index_update, isFirstTimeMenu,
              listSongPlayed, listSongPlayedKid, favorite, favoriteKid, demographicData, kidModeAvatarId,
              kidProfileName, dailyMix_ListSongPlayed, dailyMix_ListSong, device_id, device_sync_name, facebook_id,
              facebook_name, total_ruby, facebook_firstName, facebook_middleName, facebook_lastName, facebook_location,
              birth_day, email, last_song_played_id, last_song_played_id_new, coin, coin_achive, level, exp_next_level,
              ruby, last_time_disconnect, last_login, rubies_achive, rubies_spend, device_model, device_name, device_os,
              sync_local_data, countAlbums, countArtist, countGenre, online_win, online_lose, song_data, new_song_data,
              song_data_kid, cacheRatingPopupCount, ratingPopupShowCount, songCheckpointsMap, songCheckpointsMapKid,
              elo_system, song_buy, songpack_buy, total_friend, one_signal, one_signal_user_id, push_id, dailyRewardAds,
              dailyRewardNormal, gacha_key, level_reward_claimed, is_need_save, is_need_sync, IsMigrated, levelNew,
              country, username, avatarId, isCreated, unlockedAvatars, xp, account_type, linked_accounts,
              count_free_song_played_continues, is_user_in_offer_song_pack_reward, lastTimeClaimSongPackReward,
              numDayClaimSongPackReward, account_saves,
              (RatingPopupCount, Sets(&PlayerDataModel::Unread), "ratingPopupCount", Mark::WriteOnly))

private:
    template <class T>
    void Change(T& member, T value) {
        if (member == value) return;
        Store(member, std::move(value));
    }
    template <class T, class V>
    void Store(T& member, V value) {
        member = std::move(value);
        NeedSave();
    }
    template <class T>
    static T& Made(std::optional<T>& member) {
        return member ? *member : member.emplace();
    }
    void Unread(int) {}
    SongRecord& MakeSongData(const ConfigSongDataItem& song, const std::string& key, bool watchedAd);
    int ServiceLevel(int own) const;
};

}  // namespace game

// Described in one source file, so that only that one needs the records declared above.
template <>
const engine::Type& engine::TypeFor<game::PlayerDataModel>::Get();
