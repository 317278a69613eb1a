#pragma once
#include <set>

#include "engine/time/Task.h"
#include "game/charts/NoteData.h"
#include "game/kit/JsonSave.h"
#include "game/liveops/album/tables/ArtistCollectionTables.h"

namespace engine {
class Sprite;
}

namespace game {

class SignalBus;
struct ConfigSongDataItem;

// The state of the sticker album and its rules: the tables, what the player has, which notes of a song carry a
// fragment, who is drawn for one, and what full pages pay. Held by the ArtistCollectionManager.
class ArtistCollectionModel {
public:
    using Artist = ArtistFragmentConfig;
    using Artists = std::vector<Artist>;
    using Owned = ArtistCollectionData::Owned;
    using SongPtr = std::shared_ptr<ConfigSongDataItem>;
    static constexpr const char* SAVE_FILE_NAME = "artist_collection_data.json";
    static constexpr const char *FIRST_TIME_RANDOM_FRAGMENT_KEY = "FIRST_TIME_RANDOM_FRAGMENT_KEY",
                                *NEW_ARTIST_COMPLETE_KEY = "NEW_ARTIST_COMPLETE_KEY",
                                *CURRENT_COLLECTION_SET_KEY = "CURRENT_COLLECTION_SET_KEY",
                                *CLAIMED_COLLECTION_REWARD_KEY = "CLAIMED_COLLECTION_REWARD_KEY",
                                *OWED_STICKER_STAR_KEY = "OWED_STICKER_STAR_KEY";

    ArtistCollectionModel();
    void SetSignalBus(SignalBus* signalBus) { _signalBus = signalBus; }  // by which rewards are paid
    void SetInitialized(bool isInitialized) { _isInitialized = isInitialized; }
    bool IsInitialized() const { return _isInitialized; }

    // --- what is saved
    int RuntimeArtistFragment() const { return _playerData->ArtistFragment; }
    void SetRuntimeArtistFragment(int count);
    int StickerStar() const { return _playerData->StickerStar; }
    void SetStickerStar(int stars) { _playerData->StickerStar = std::max(stars, 0); }  // the next save keeps it
    bool IsTutorialDone() const { return _playerData->IsShowCollectionTutorialDone; }
    void SetIsTutorialDone(bool isDone);
    bool IsAnnouncePopupShown() const { return _playerData->IsAnnouncePopupShown; }
    void SetIsAnnouncePopupShown(bool isShown);
    bool IsCompleteFirstRandomFragment() const;
    void SetIsCompleteFirstRandomFragment(bool isComplete);
    bool IsNewArtistComplete() const;
    void SetIsNewArtistComplete(bool isComplete);
    const std::string& CurrentCollectionSet();
    void SetCurrentCollectionSet(std::string setId);
    void LoadData();
    void SaveData() const;
    void LoadClaimedCollectionRewards();
    void SaveClaimedCollectionRewards() const;

    // --- the tables
    void ProcessLoadedData(std::vector<ArtistCollectionSetConfig> collectionConfigArray,
                           Artists artistFragmentConfigArray);
    int BeginSongStart() const { return _songStart < 1 ? 70 : _songStart; }
    const std::vector<ArtistCollectionSetConfig>& CollectionConfigArray() const { return _collectionConfigArray; }
    const Artists& ArtistFragmentConfigArray() const { return _artistFragmentConfigArray; }
    const engine::OrderedMap<std::string, CollectionSetData>& DicCollectionSetData() const {
        return _dicCollectionSetData;
    }
    // An unknown id is answered by an empty row, record or list.
    Artist GetArtistFragmentConfig(const std::string& artistId) const;
    CollectionSetData GetCollectionSetData(const std::string& collectionSetName) const;
    Artists GetArtistFragmentConfigsInSet(const std::string& collectionSetName) const;
    std::vector<CollectionSetData> GetAllCollectionSetData() const;
    std::vector<std::string> GetCollectionSetOrder() const;
    std::string GetCollectionSetNameBaseOnArtist(const std::string& artistId) const;  // "None"
    std::string GetSetNameFromId(const std::string& collectionSetId) const;
    ArtistCollectionSetConfig GetCollectionConfigFromId(const std::string& collectionSetId) const;
    ArtistCollectionSetConfig GetCollectionConfigFromName(const std::string& setName) const;
    engine::Task<std::string> GetArtistStickerKey(std::string artistId) const;
    engine::Task<engine::Ref<engine::Sprite>> GetArtistStickerSprite(std::string artistId) const;
    std::vector<engine::Ref<engine::Sprite>> ArtistStickerList;
    std::vector<std::string> CollectionSetNameOrder{"E", "A", "B", "D", "F", "C", "G"};

    // --- a song's fragments
    void SetUpFragmentData(NoteList noteDatas);
    int GetFragmentOfSong(const SongPtr& song) const;  // planned in this run
    static int GetFragmentOfSong(const std::string& songDifficulty);
    static bool IsShortFragmentEligibleNote(const NotePtr& noteData);
    bool IsFragmentNote(int noteIndex) const;
    bool IsFragmentNote(const NotePtr& note) const;

    // --- the draw: a row for each fragment
    Artists GetRandomArtistConfigs(int numberFragment) const;
    Artists GetFragmentsFromSet(const std::string& collectionSetName, int maxFragments) const;

    // --- what the player has
    float GetOwnArtistFragmentNumber(const std::string& artistId) const;
    const Owned& GetAllArtistOwn() const { return _playerData->OwnArtistDic; }
    Owned GetOwnArtistFragmentInSet(const std::string& collectionSetName) const;
    Owned GetCompleteStickerInSet(const std::string& collectionSetName) const;
    int GetNumberCompleteStickerInSet(const std::string& collectionSetName) const;
    bool IsCollectionSetOpen(const std::string& collectionSetName) const;
    bool IsCollectionSetComplete(const std::string& collectionSetName) const;
    bool IsArtistEnough(const std::string& artistId) const;
    void AddOwnArtistFragment(const std::string& artistId, int fragmentNumber);

    // --- who was just completed, until the album has celebrated it
    std::vector<std::string> NewArtistComplete;
    void OnNewArtistComplete(const std::string& artistId);
    bool IsHasJustComplete(const std::string& artistId) const;
    bool IsArtistNeedPlayEffect(const std::string& artistId) const { return IsHasJustComplete(artistId); }

    // --- stars for doubles. They are paid while the pack shows them; a game that ends before pays them at its next
    // start.
    struct Exchange {
        bool isDuplicate = false;
        int stars = 0;
    };
    Exchange ExchangeOf(const Artist& drawn) const;
    void OweStars(const Artists& drawn) const;
    void PayStars(int stars);
    void PayOwedStars();

    // --- rewards
    bool CanClaimReward(const std::string& collectionSetId) const;
    bool TriggerCheckAndRewardForSet(const std::string& collectionSetId);  // whether it paid
    void RewardWhenComplete(const std::string& id, SignalBus* signalBus);
    bool IsCollectionSetRewardClaimed(const std::string& collectionSetName) const;
    // What a full set pays now, or has paid: coins take the place of songs where too few were left to give.
    std::vector<Item> GetRewards(const std::string& collectionSetId) const;
    static std::string ResolveSongRewardId(const Item& rewardItem, const std::set<std::string>& excludedSongIds);
    static bool TryResolveUnlockableSongId(const std::string& rawSongId, const std::set<std::string>& excludedSongIds,
                                           std::string& resolvedSongId);
    std::vector<Item> GetTempRewardItems() const { return _tempRewardItems; }  // paid by the last full page
    std::vector<Item> ResetTempRewardItems() { return std::exchange(_tempRewardItems, {}); }

private:
    bool CanPay(const std::string& collectionSetId) const;
    void GiveSongs(const Item& reward, std::set<std::string>& excludedSongIds, SignalBus& signalBus);
    void GiveCoins(const Item& reward, SignalBus& signalBus);

    int _songStart = 0;
    std::string _currentCollectionSet = ArtistCollectionSetId::None;
    std::vector<int> _fragmentNote;  // places in _noteDatas
    NoteList _noteDatas;
    std::map<SongPtr, int> _dicFragmentNumber;
    JsonSave<ArtistCollectionData> _playerData{SAVE_FILE_NAME};
    SignalBus* _signalBus = nullptr;
    std::vector<Item> _tempRewardItems;
    std::vector<std::string> _rewardedCollectionSetIds;  // the latest last
    std::vector<ArtistCollectionSetConfig> _collectionConfigArray;
    Artists _artistFragmentConfigArray;
    engine::OrderedMap<std::string, CollectionSetData> _dicCollectionSetData;  // sets that have artists
    bool _isInitialized = false;
};

}  // namespace game
