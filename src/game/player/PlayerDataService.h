#pragma once
#include <nlohmann/json_fwd.hpp>

#include "engine/base/math/Math.h"
#include "engine/base/types/Any.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/records/ListTappedStart.h"

namespace engine {
class Sprite;
}

namespace game {

struct CloudLoginResult;
struct ConfigLevelRewardModel;
struct ConfigSongPackItem;
struct ItemBaseData;
struct ItemSongData;
struct ItemSongPackData;
using SongPtr = std::shared_ptr<ConfigSongDataItem>;
using SongList = std::vector<SongPtr>;

enum class RewardLevelState : int { Lock = 0, Unlock = 1, Claimed = 2 };

// Where the player was in the menus; kept for the run only.
struct ScreenMemory {
    std::string DiscoverySection;  // where the current choice came from
    std::string SearchText;
    float BigScrollY = -99999;  // how far discovery was scrolled; this for a place that is not known
    engine::Any BackupSong, BackupGrid;
    std::vector<engine::Any> BackUpStack;  // suggestions, the latest last
    int Suggestion = 0;
    bool initDiscovery = false;
    engine::Vec2 PosHomeTab{0}, PosSearch{0};
    engine::Ref<engine::Sprite> CurrentAvatarSprite;
};

// Keeps the player's profile: reads it when it is first asked for, writes what has changed two seconds later, and
// changes what belongs together in it.
class PlayerDataService : public SingletonMonoDontDestroy<PlayerDataService>, public ScreenMemory {
public:
    // --- the profile and its file
    PlayerDataModel& GetPlayerData();
    void Init();
    bool IsInit() const { return isInit_; }
    bool IsNewUser() const { return isNewUser_; }  // this run made the profile
    void LoadPlayerData();                         // a new one when there is no file, or one that cannot be read
    void InitNewData();
    void Save();                     // soon, if something has changed
    void ForceSave(bool isForce);    // now, if something has changed or it is forced
    void ForceSaveButNotNeedSync();  // now, and as plain JSON: it is what the server has
    bool IsCheckNeedSave() const { return playerData_ && playerData_->is_need_save; }
    void SetDataFromServer(std::shared_ptr<PlayerDataModel> data);  // keeps what only this device knows
    void ResetPlayerData(const CloudLoginResult& result);           // balances and what is owned become the account's
    std::optional<int> GetPlayerLevelAPI() const;                   // nothing while there is no level service

    // --- days since the install, and starts on each
    int install_day = 0, session_in_day = 0;        // by full 24 hours between two starts
    int install_day_0h = 0, session_in_day_0h = 0;  // by the calendar
    void CaculateInstallDay();
    void CheckAndLogRetention();                  // in the first session of a day
    void CalculateInstallDay0h(int nextSession);  // 1 when the game starts, 0 when a song does

    // --- songs whose first tile was tapped
    bool IsTapStarted(int songId);
    void SetTapStarted(int songId);
    int GetTappedCount();

    // --- tokens ("coin"), diamonds ("ruby") and keys
    // Spending is adding less than nothing; whoever spends asks for the balance first.
    void AddCoin(int amount);
    void AddRuby(int amount, bool isDelay);  // delayed: the menu shows it later
    void AddGachaKey(int amount);
    int GetCoin() { return GetPlayerData().coin; }
    int GetRuby() { return GetPlayerData().ruby; }
    int GetGachaKey() { return GetPlayerData().gacha_key; }
    int GetOldCoin() const { return oldCoin_; }

    // --- rewards
    void UpdatePlayerData(const std::vector<std::shared_ptr<ItemBaseData>>& items, bool isFirstBuy);
    void AddLevelRewardForUser(const ConfigLevelRewardModel& reward);
    RewardLevelState GetStateLevelReward(int level);

    // --- the calendar of 28 daily rewards; a day pays once, wherever the clock is set
    DailyRewardNormalUserClaimed& GetUserDailyReward();
    bool CanShowDailyRewardNormalPopUp();
    void UpdateDayClaimDailyReward(int day);  // grants that day's reward, unless today's was claimed
    void ResetDailyRewardState();             // opens the claim again on a later day
    void SetLoopForDailyReward() { GetPlayerData().SetRewardToLoop(); }
    void GMClaimReward(int day);

    // --- the minutes of double experience that a video opens
    std::shared_ptr<DailyRewardWithAds> GetDailyRewardAdsData() { return GetPlayerData().dailyRewardAds; }
    void UpdateStateDailyRewardAds(bool active);
    bool IsActveDailyRewardWithAds();
    void UpdateRealRewardAdsWhenPlaySong();
    bool IsActveDailyRewardWithAdsForDoubleExp();  // they were running when the song began

    // --- the pack of locked songs that one video opens
    bool IsUserInOfferSongPackReward() { return GetPlayerData().is_user_in_offer_song_pack_reward; }
    bool CanOfferSongPackReward();
    int GetAmountSongPackReward();
    const SongList& GetListSongPackReward(bool isGenNew);
    const SongList& SongPackToOffer();  // another one once any of its songs is the player's
    void OnClaimSongPackReward();
    engine::TimeSpan TimeSpanWaitClaimSongPackReward();  // the time since the last claim
    std::string NumSongUnlockTracking();
    std::string SongNameUnlockTracking() const;
    std::string SongIdUnlockTracking() const;
    SongList listSongPackReward;  // copies of the catalogue's songs, so that they can look open
    int numSongClaimedReward = 0, numDayUnlockSongPackageReward = 0;

    // --- songs and packs the player has acquired
    void UnLockSongs(const ItemSongData& item);
    void UnLockSongPack(const ItemSongPackData& item);
    bool BuySongPack(const ConfigSongPackItem& pack);
    bool BuySongPackByET(const ConfigSongPackItem& pack);  // without paying
    bool CheckSongPackBought(const ConfigSongPackItem& pack);
    bool CanBuySong(const ConfigSongDataItem& song);
    bool BuySong(const ConfigSongDataItem& song);
    // Both without paying; the caller saves.
    bool BuySong(const std::string& songId);                           // false for one that was bought before
    void AddBoughtSong(const std::string& songId, std::int64_t when);  // gives such a one the new time
    bool UnlockWithShard(const ConfigSongDataItem& song);
    void UnlockSong(const ConfigSongDataItem& song) { UnlockWithShard(song); }
    bool IsSongPurchased(const ConfigSongDataItem* song);
    bool IsSongPurchased(std::string_view songId) { return GetPlayerData().song_buy.Has(songId); }
    bool IsBoughtPack(int packId) { return GetPlayerData().songpack_buy.Has(std::to_string(packId)); }
    bool IsSongBought();  // any song was bought for diamonds

    // --- what is known of a song
    bool IsSongUnlock(const ConfigSongDataItem& song);  // by a reward, where that is asked for
    std::shared_ptr<PlayerSongModel> GetSongData(const ConfigSongDataItem* song);
    int GetNumberOfStars(const ConfigSongDataItem* song);        // -1 without a record
    int GetTotalStarWithSongId(const ConfigSongDataItem* song);  // 0 without one
    SongPtr GetRandomSongUserCollected();
    SongPtr GetTodaySOTD();

    // --- accounts and matches
    void LinkFacebook(const nlohmann::ordered_json& data);  // as the network describes its user
    void UnlinkFacebook();
    void AddWinLoseOnlineResult(bool win);
    int GetOnlineWin() { return GetPlayerData().online_win; }
    int GetOnlineLose() { return GetPlayerData().online_lose; }
    int GetTotalOnline() { return GetOnlineWin() + GetOnlineLose(); }
    void AddEloSystem(int amount) { GetPlayerData().SetElo_system(GetEloSystem() + amount); }
    void MinusEloSystem(int amount) { AddEloSystem(-amount); }
    int GetEloSystem() { return GetPlayerData().Elo_system(); }
    std::string CheckAccountType() const { return {}; }
    std::string RecentRoomNum();  // forgotten after ten minutes
    void SetRecentRoomNum(std::string room);

    // --- switches
    static bool GetDevMode();
    static bool IsUseTestSongList();
    bool GetRemoveFullAdsNoLimmit() { return GetPlayerData().IsNoInterAdsActive(); }
    bool IsHideBottomBar();
    void PlaySong(const SongPtr& song);
    void SetCurrentGameTimeSyncData(std::int64_t ticks) { GetPlayerData().SyncLocalData().SetCurrentTime(ticks); }

    // --- what was played
    void AddSongPlayed(int songId, const std::string& contentId);
    void CaculateCategoryPosition(int playMode, const SongPtr& song);
    void BuildCacheCategoryPosition();
    SongList PopularPos, OnlinePos;  // those played go to the end
    engine::OrderedMap<std::string, SongList> TotalSongArtist;
    std::vector<std::pair<std::string, int>> GetSortedGenrePlayed();  // most plays first
    std::vector<std::pair<std::string, int>> GetSortedArtistPlayed();
    std::vector<std::pair<int, int>> GetSortedAlbumPlayed();
    int NumPlayedByGenre(std::string_view genre) { return GetPlayerData().countGenre.Or(genre, 0); }
    int NumPlayedByArtist(std::string_view artist) { return GetPlayerData().countArtist.Or(artist, 0); }
    int NumPlayedByAlbum(int album) { return GetPlayerData().countAlbums.Or(album, 0); }
    std::vector<SongIds> GetMostProgressSong();
    void ArrangeSongBasedOnData();  // puts the player's first songs before the others, once a run
    void ResetCommonVar() { genreSelectRearrange = false; }
    void ClearSongData() { GetPlayerData().ClearPlayerSongs(); }
    void AddSongRecommendPlayed(int songId);
    void ClearRecommendSongPlayed() { GetPlayerData().dailyMix_ListSongPlayed.emplace(); }
    void ClearRecommendSongPlay() { GetPlayerData().dailyMix_ListSong.emplace(); }
    bool genreSelectRearrange = false;

    // --- the tutorial
    bool IsTutorialDone() const;
    void SetTutorialDone(bool done);
    int Tutorial2Step() { return std::max(GetPlayerData().tutorial2Step, tempTutorial2Step); }
    void SetTutorial2Step(int step) { GetPlayerData().tutorial2Step = step; }
    void SetTutorialState(bool force);  // plays it again, or ends that
    bool IsInForceTutorial() const { return forceTutorial; }
    bool forceTutorial = false;
    int tempTutorial2Step = 0;

    DESCRIBED(PlayerDataService)

private:
    void Keep(std::shared_ptr<PlayerDataModel> data);
    void Write(bool encoded);
    bool GrantDailyReward(int day);
    void InitTappedSongs();
    void SaveTappedSongs();

    std::shared_ptr<PlayerDataModel> playerData_;
    ListTappedStart tapped_;
    bool isInit_ = false, isNewUser_ = false, saveWaits_ = false;
    bool fromYesterday_ = false;  // the calendar was looked at before in this run
    int oldCoin_ = 0;
    std::string recentRoomNum_;
    double updateRoomRecent_ = 0;
};

}  // namespace game
