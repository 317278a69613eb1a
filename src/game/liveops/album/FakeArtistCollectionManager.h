/*
 * Implements the album's interface with fixed answers: questions about tables, ownership and
 * rewards get null, false, zero or something empty, and calls that would load, pay or mark notes
 * do nothing. Only the flags, the counts and the current set id that have setters are kept in
 * members, so a caller reads back what it wrote. Nothing here stores them elsewhere, so they last
 * as long as the object.
 */
#pragma once
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/tables/ArtistStickerParser.h"

namespace game {

// Answers while the album is off: there is nothing, and what it is told it forgets with its scope.
class FakeArtistCollectionManager : public IArtistCollectionManager {
public:
    // Whoever goes past the interface to the model has to check for null; the other answers can be
    // used without asking.
    ArtistCollectionModel* Model() override { return nullptr; }
    bool IsInitialized() const override { return false; }
    bool IsEnable() const override { return false; }
    int BeginSongStart() const override { return 0; }
    bool IsAnnouncePopupShown() const override { return isAnnouncePopupShown_; }
    void SetIsAnnouncePopupShown(bool isShown) override { isAnnouncePopupShown_ = isShown; }
    bool IsTutorialDone() const override { return isTutorialDone_; }
    void SetIsTutorialDone(bool isDone) override { isTutorialDone_ = isDone; }
    bool IsCompleteFirstRandomFragment() const override { return isCompleteFirstRandomFragment_; }
    void SetIsCompleteFirstRandomFragment(bool isComplete) override { isCompleteFirstRandomFragment_ = isComplete; }
    bool IsNewArtistComplete() const override { return isNewArtistComplete_; }
    void SetIsNewArtistComplete(bool isComplete) override { isNewArtistComplete_ = isComplete; }
    std::string CurrentCollectionSet() override { return currentCollectionSet_; }
    void SetCurrentCollectionSet(std::string setId) override { currentCollectionSet_ = std::move(setId); }

    int ArtistFragment() const override { return artistFragment_; }
    void SetArtistFragment(int count) override { artistFragment_ = count; }
    int IngameArtistFragment() const override { return ingameArtistFragment_; }
    void SetIngameArtistFragment(int count) override { ingameArtistFragment_ = count; }
    int ArtistFragmentToPlayEffect() const override { return artistFragmentToPlayEffect_; }
    void SetArtistFragmentToPlayEffect(int count) override { artistFragmentToPlayEffect_ = count; }
    // The interface has no setter for the stars, so unlike the counts above this one needs no
    // field.
    int StickerStar() const override { return 0; }

    // Drops the tables it is handed, so the getters below stay empty even after a load.
    void ProcessLoadedData(std::vector<ArtistCollectionSetConfig>, Artists) override {}
    std::vector<ArtistCollectionSetConfig> CollectionConfigArray() const override { return {}; }
    Artists ArtistFragmentConfigArray() const override { return {}; }
    std::vector<CollectionBookConfig> CollectionBookConfigList() const override { return {}; }
    Sets DicCollectionSetData() const override { return {}; }
    std::vector<std::string> CollectionSetNameOrder() const override { return {}; }
    std::vector<Sticker> ArtistStickerList() const override { return {}; }
    // Finishes without waiting for anything; the null sprite is the interface's answer for an
    // artist without a picture.
    engine::Task<Sticker> GetArtistStickerSprite(std::string) override { co_return nullptr; }
    Artist GetArtistFragmentConfig(Text) const override { return {}; }
    Artists GetArtistFragmentConfigsInSet(Text) const override { return {}; }
    std::vector<CollectionSetData> GetAllCollectionSetData() const override { return {}; }
    std::vector<std::string> GetCollectionSetOrder() const override { return {}; }
    CollectionSetData GetCollectionSetData(Text) const override { return {}; }
    std::string GetCollectionSetNameBaseOnArtist(Text) const override { return {}; }
    std::string GetSetNameFromId(Text) const override { return {}; }
    // The empty row has an empty CollectionSetId, which ArtistCollectionMainHeader takes to mean
    // that there is no prize.
    ArtistCollectionSetConfig GetCollectionConfigFromId(Text) const override { return {}; }
    ArtistCollectionSetConfig GetCollectionConfigFromName(Text) const override { return {}; }

    // The notes are not kept, so both forms of IsFragmentNote deny every note, whatever was passed
    // in here.
    void SetUpFragmentData(NoteList) override {}
    bool IsFragmentNote(int) const override { return false; }
    bool IsFragmentNote(const NotePtr&) const override { return false; }
    int GetFragmentOfSong(const SongPtr&) const override { return 0; }
    Artists GetRandomArtistConfigs(int) const override { return {}; }

    // Together with the empty ArtistFragmentConfigArray this makes AlbumProgress::Of return 0 of
    // 0, so code that divides by the total must check it first.
    Owned GetAllArtistOwn() const override { return {}; }
    float GetOwnArtistFragmentNumber(Text) const override { return 0; }
    Owned GetOwnArtistFragmentInSet(Text) const override { return {}; }
    Owned GetCompleteStickerInSet(Text) const override { return {}; }
    int GetNumberCompleteStickerInSet(Text) const override { return 0; }
    bool IsCollectionSetOpen(Text) const override { return false; }
    bool IsCollectionSetComplete(Text) const override { return false; }
    // Not claimed does not mean open to a claim: CanClaimReward below is false as well, and that
    // is what a claim button goes by.
    bool IsCollectionSetRewardClaimed(Text) const override { return false; }
    bool IsArtistEnough(Text) const override { return false; }
    std::vector<std::string> ArtistPlayFeedBacks() const override { return {}; }
    bool IsArtistHasJustComplete(Text) const override { return false; }
    bool IsArtistNeedPlayEffect(Text) const override { return false; }

    bool CheckAndExchangeDuplicate(const Artist&) override { return false; }
    std::vector<Item> GetRewards(Text) const override { return {}; }
    bool CanClaimReward(Text) const override { return false; }
    // Completes without paying, firing a signal or changing a field, so it can be called for any
    // id.
    engine::Task<> RewardForCompleteSet(std::string) override { co_return; }

private:
    // The starting values are what a caller sees until it uses a setter: every flag false, the
    // counts zero.
    bool isAnnouncePopupShown_ = false, isTutorialDone_ = false, isCompleteFirstRandomFragment_ = false,
         isNewArtistComplete_ = false;
    std::string currentCollectionSet_;
    int artistFragment_ = 0, ingameArtistFragment_ = 0, artistFragmentToPlayEffect_ = 0;
};

}  // namespace game
