#pragma once
#include "engine/time/Task.h"
#include "game/charts/NoteData.h"
#include "game/liveops/album/tables/ArtistCollectionTables.h"

namespace engine {
class Sprite;
}

namespace game {

class ArtistCollectionModel;
struct CollectionBookConfig;
struct ConfigSongDataItem;

// The one entrance to the sticker album. A stand-by answers for it while the album is off, so nobody needs to ask
// first. An unknown id is answered by an empty row, record or list.
class IArtistCollectionManager {
public:
    using Artist = ArtistFragmentConfig;
    using Artists = std::vector<ArtistFragmentConfig>;
    using Owned = ArtistCollectionData::Owned;  // fragments by artist
    using Sets = engine::OrderedMap<std::string, CollectionSetData>;
    using SongPtr = std::shared_ptr<ConfigSongDataItem>;
    using Sticker = engine::Ref<engine::Sprite>;
    using Text = const std::string&;

    virtual ~IArtistCollectionManager() = default;
    virtual ArtistCollectionModel* Model() = 0;  // none while the album is off

    // --- whether and how far the player has met the album
    virtual bool IsInitialized() const = 0;
    virtual bool IsEnable() const = 0;  // it is on, and enough songs were started
    virtual int BeginSongStart() const = 0;
    virtual bool IsAnnouncePopupShown() const = 0;
    virtual void SetIsAnnouncePopupShown(bool isShown) = 0;
    virtual bool IsTutorialDone() const = 0;
    virtual void SetIsTutorialDone(bool isDone) = 0;
    virtual bool IsCompleteFirstRandomFragment() const = 0;
    virtual void SetIsCompleteFirstRandomFragment(bool isComplete) = 0;
    virtual bool IsNewArtistComplete() const = 0;
    virtual void SetIsNewArtistComplete(bool isComplete) = 0;
    virtual std::string CurrentCollectionSet() = 0;
    virtual void SetCurrentCollectionSet(std::string setId) = 0;

    // --- fragments that were hit in songs
    virtual int ArtistFragment() const = 0;  // in the pack that is still shut
    virtual void SetArtistFragment(int count) = 0;
    virtual int IngameArtistFragment() const = 0;  // of the last song, until its result has shown them
    virtual void SetIngameArtistFragment(int count) = 0;
    virtual int ArtistFragmentToPlayEffect() const = 0;
    virtual void SetArtistFragmentToPlayEffect(int count) = 0;
    virtual int StickerStar() const = 0;

    // --- the tables
    virtual void ProcessLoadedData(std::vector<ArtistCollectionSetConfig> collectionConfigArray,
                                   Artists artistFragmentConfigArray) = 0;
    virtual std::vector<ArtistCollectionSetConfig> CollectionConfigArray() const = 0;
    virtual Artists ArtistFragmentConfigArray() const = 0;
    virtual std::vector<CollectionBookConfig> CollectionBookConfigList() const = 0;  // the pages
    virtual Sets DicCollectionSetData() const = 0;
    virtual std::vector<std::string> CollectionSetNameOrder() const = 0;
    virtual std::vector<Sticker> ArtistStickerList() const = 0;
    virtual engine::Task<Sticker> GetArtistStickerSprite(std::string artistId) = 0;  // none: it has no picture
    virtual Artist GetArtistFragmentConfig(Text artistId) const = 0;
    virtual Artists GetArtistFragmentConfigsInSet(Text collectionSetName) const = 0;
    virtual std::vector<CollectionSetData> GetAllCollectionSetData() const = 0;
    virtual std::vector<std::string> GetCollectionSetOrder() const = 0;
    virtual CollectionSetData GetCollectionSetData(Text collectionSetName) const = 0;
    virtual std::string GetCollectionSetNameBaseOnArtist(Text artistId) const = 0;
    virtual std::string GetSetNameFromId(Text collectionSetId) const = 0;
    virtual ArtistCollectionSetConfig GetCollectionConfigFromId(Text collectionSetId) const = 0;
    virtual ArtistCollectionSetConfig GetCollectionConfigFromName(Text setName) const = 0;

    // --- a song's fragments, and who is drawn for them
    virtual void SetUpFragmentData(NoteList noteDatas) = 0;
    virtual bool IsFragmentNote(int noteIndex) const = 0;
    virtual bool IsFragmentNote(const NotePtr& note) const = 0;
    virtual int GetFragmentOfSong(const SongPtr& song) const = 0;
    virtual Artists GetRandomArtistConfigs(int numberFragment) const = 0;

    // --- what the player has
    virtual Owned GetAllArtistOwn() const = 0;
    virtual float GetOwnArtistFragmentNumber(Text artistId) const = 0;
    virtual Owned GetOwnArtistFragmentInSet(Text collectionSetName) const = 0;
    virtual Owned GetCompleteStickerInSet(Text collectionSetName) const = 0;
    virtual int GetNumberCompleteStickerInSet(Text collectionSetName) const = 0;
    virtual bool IsCollectionSetOpen(Text collectionSetName) const = 0;
    virtual bool IsCollectionSetComplete(Text collectionSetName) const = 0;
    virtual bool IsCollectionSetRewardClaimed(Text collectionSetName) const = 0;
    virtual bool IsArtistEnough(Text artistId) const = 0;              // the sticker is complete
    virtual std::vector<std::string> ArtistPlayFeedBacks() const = 0;  // just completed, and not celebrated yet
    virtual bool IsArtistHasJustComplete(Text artistId) const = 0;
    virtual bool IsArtistNeedPlayEffect(Text artistId) const = 0;

    // --- stars and rewards
    virtual bool CheckAndExchangeDuplicate(const Artist& fragmentConfig) = 0;  // pays the stars of an entry of a pack
    virtual std::vector<Item> GetRewards(Text collectionSetId) const = 0;      // what a full set pays, or has paid
    virtual bool CanClaimReward(Text collectionSetId) const = 0;
    virtual engine::Task<> RewardForCompleteSet(std::string collectionSetId) = 0;
};

}  // namespace game
