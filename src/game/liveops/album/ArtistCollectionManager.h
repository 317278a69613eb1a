/*
 * Puts one object between the game and the album's model. Most calls of the interface pass
 * straight to the model held here by value, so all callers share the same tables, saved progress
 * and note plan. The manager itself adds the handlers of signals and messages, the calls for
 * buying and exchanging, and two fragment counters that live only in memory. Getters of the
 * interface return copies of tables and lists: a result stays valid after new tables arrive, but
 * does not follow them.
 */
#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/album/ArtistCollectionAnalytic.h"
#include "game/liveops/album/ArtistCollectionModel.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"

namespace game {

class ArtistCollectionFlyEffect;
class CollectionFloatingButton;
class Container;
class EnhanceLoadingController;
class SignalBus;

// What the installer gives the manager. Every template may be missing.
struct ArtistCollectionTemplates {
    engine::Ref<CollectionFloatingButton> FloatingButton;
    engine::Ref<ArtistCollectionFlyEffect> FlyEffect;
};

// The sticker album at work: holds the model, has its tables fetched, follows its signals and pays full pages. It is
// usable as soon as it is made, with the tables that the game comes with.
class ArtistCollectionManager : public IArtistCollectionManager, public engine::Object {
public:
    static ArtistCollectionManager* Instance();  // null while the album is off

    // The container, the bus and the templates are kept as references, so all three must outlive
    // the manager.
    ArtistCollectionManager(Container& resolver, SignalBus& signalBus, ArtistCollectionTemplates& templates);
    ~ArtistCollectionManager() override;
    void Dispose();

    void BuySticker(const std::string& artistId, int price);
    static void Add10StickerStar();         // for developers
    // Unlike the flag setters below, which write at once, a star count that is only set here is
    // lost if the game ends before the next save.
    void SetStickerStar(int stars);         // the next save keeps it
    std::vector<std::string> RewardArtist;  // in the last packs, and not yet shown by the album
    const ArtistCollectionTemplates& Templates() const { return templates_; }

    // --- IArtistCollectionManager
    ArtistCollectionModel* Model() override { return &_model; }
    // A flag of its own in the model, raised through SetInitialized. Processing tables in the
    // model does not raise it, so false does not mean that the tables are empty.
    bool IsInitialized() const override { return _model.IsInitialized(); }
    bool IsEnable() const override;
    // The model answers 70 while its value is below 1, as it is before the first tables are
    // processed; a configured 12 comes back as 12.
    int BeginSongStart() const override { return _model.BeginSongStart(); }
    bool IsAnnouncePopupShown() const override { return _model.IsAnnouncePopupShown(); }
    void SetIsAnnouncePopupShown(bool isShown) override { _model.SetIsAnnouncePopupShown(isShown); }
    bool IsTutorialDone() const override { return _model.IsTutorialDone(); }
    void SetIsTutorialDone(bool isDone) override { _model.SetIsTutorialDone(isDone); }
    // Kept in the preferences, as is IsNewArtistComplete; the popup and tutorial flags above are
    // part of the album's save record instead.
    bool IsCompleteFirstRandomFragment() const override { return _model.IsCompleteFirstRandomFragment(); }
    void SetIsCompleteFirstRandomFragment(bool isComplete) override {
        _model.SetIsCompleteFirstRandomFragment(isComplete);
    }
    bool IsNewArtistComplete() const override { return _model.IsNewArtistComplete(); }
    void SetIsNewArtistComplete(bool isComplete) override { _model.SetIsNewArtistComplete(isComplete); }
    // Not const, because the model reads the kept choice from the preferences when it has none in
    // memory yet.
    std::string CurrentCollectionSet() override { return _model.CurrentCollectionSet(); }
    void SetCurrentCollectionSet(std::string setId) override { _model.SetCurrentCollectionSet(std::move(setId)); }

    // Comes from the saved record, while the two counters that follow start at 0 with each new
    // manager and are never written by their setters to the save.
    int ArtistFragment() const override { return _model.RuntimeArtistFragment(); }
    void SetArtistFragment(int count) override;
    int IngameArtistFragment() const override { return ingameArtistFragment_; }
    // Stores the count as it is given, with no lower bound; a caller that subtracts must stop at 0
    // itself.
    void SetIngameArtistFragment(int count) override { ingameArtistFragment_ = count; }
    int ArtistFragmentToPlayEffect() const override { return artistFragmentToPlayEffect_; }
    void SetArtistFragmentToPlayEffect(int count) override { artistFragmentToPlayEffect_ = count; }
    int StickerStar() const override { return _model.StickerStar(); }

    void ProcessLoadedData(std::vector<ArtistCollectionSetConfig> collectionConfigArray,
                           Artists artistFragmentConfigArray) override;
    // Copies the whole table on each call. In a loop, take the result once before it.
    std::vector<ArtistCollectionSetConfig> CollectionConfigArray() const override {
        return _model.CollectionConfigArray();
    }
    Artists ArtistFragmentConfigArray() const override { return _model.ArtistFragmentConfigArray(); }
    std::vector<CollectionBookConfig> CollectionBookConfigList() const override;
    Sets DicCollectionSetData() const override { return _model.DicCollectionSetData(); }
    // The model's own list, which starts as E, A, B, D, F, C, G and is not derived from the
    // tables. GetCollectionSetOrder below lists the sets that have artists instead, so the two can
    // differ in order and in length.
    std::vector<std::string> CollectionSetNameOrder() const override { return _model.CollectionSetNameOrder; }
    std::vector<Sticker> ArtistStickerList() const override { return _model.ArtistStickerList; }
    // The id is passed by value because the coroutine may still need it after the caller's string
    // is gone. The result is null when the artist has no sticker key.
    engine::Task<Sticker> GetArtistStickerSprite(std::string artistId) override {
        return _model.GetArtistStickerSprite(std::move(artistId));
    }
    // An unknown id gives a default row and no error, so test its ArtistId before using the rest.
    Artist GetArtistFragmentConfig(Text artistId) const override { return _model.GetArtistFragmentConfig(artistId); }
    Artists GetArtistFragmentConfigsInSet(Text set) const override { return _model.GetArtistFragmentConfigsInSet(set); }
    std::vector<CollectionSetData> GetAllCollectionSetData() const override { return _model.GetAllCollectionSetData(); }
    std::vector<std::string> GetCollectionSetOrder() const override { return _model.GetCollectionSetOrder(); }
    CollectionSetData GetCollectionSetData(Text set) const override { return _model.GetCollectionSetData(set); }
    std::string GetCollectionSetNameBaseOnArtist(Text artistId) const override {
        return _model.GetCollectionSetNameBaseOnArtist(artistId);
    }
    std::string GetSetNameFromId(Text id) const override { return _model.GetSetNameFromId(id); }
    ArtistCollectionSetConfig GetCollectionConfigFromId(Text id) const override {
        return _model.GetCollectionConfigFromId(id);
    }
    ArtistCollectionSetConfig GetCollectionConfigFromName(Text name) const override {
        return _model.GetCollectionConfigFromName(name);
    }

    // Has to run before the three questions below: it plans for the song that is current at that
    // moment, and until then they answer false or 0.
    void SetUpFragmentData(NoteList noteDatas) override { _model.SetUpFragmentData(std::move(noteDatas)); }
    bool IsFragmentNote(int noteIndex) const override { return _model.IsFragmentNote(noteIndex); }
    bool IsFragmentNote(const NotePtr& note) const override { return _model.IsFragmentNote(note); }
    int GetFragmentOfSong(const SongPtr& song) const override { return _model.GetFragmentOfSong(song); }
    // Only draws. What the player owns stays the same until the fragments are added to the model.
    Artists GetRandomArtistConfigs(int numberFragment) const override {
        return _model.GetRandomArtistConfigs(numberFragment);
    }

    Owned GetAllArtistOwn() const override { return _model.GetAllArtistOwn(); }
    // The model counts in whole fragments and converts the count to float only for the answer.
    float GetOwnArtistFragmentNumber(Text artistId) const override {
        return _model.GetOwnArtistFragmentNumber(artistId);
    }
    Owned GetOwnArtistFragmentInSet(Text set) const override { return _model.GetOwnArtistFragmentInSet(set); }
    Owned GetCompleteStickerInSet(Text set) const override { return _model.GetCompleteStickerInSet(set); }
    int GetNumberCompleteStickerInSet(Text set) const override { return _model.GetNumberCompleteStickerInSet(set); }
    // One owned fragment of one artist opens a set; completing it takes all its artists.
    bool IsCollectionSetOpen(Text set) const override { return _model.IsCollectionSetOpen(set); }
    // A name of several letters stands for several sets: "AB" is complete when both A and B are.
    bool IsCollectionSetComplete(Text set) const override { return _model.IsCollectionSetComplete(set); }
    bool IsCollectionSetRewardClaimed(Text set) const override { return _model.IsCollectionSetRewardClaimed(set); }
    bool IsArtistEnough(Text artistId) const override { return _model.IsArtistEnough(artistId); }
    std::vector<std::string> ArtistPlayFeedBacks() const override { return _model.NewArtistComplete; }
    bool IsArtistHasJustComplete(Text artistId) const override { return _model.IsHasJustComplete(artistId); }
    // Answers from the same list as IsArtistHasJustComplete, so the two cannot disagree.
    bool IsArtistNeedPlayEffect(Text artistId) const override { return _model.IsArtistNeedPlayEffect(artistId); }

    bool CheckAndExchangeDuplicate(const Artist& fragmentConfig) override;
    std::vector<Item> GetRewards(Text set) const override { return _model.GetRewards(set); }
    bool CanClaimReward(Text set) const override { return _model.CanClaimReward(set); }
    engine::Task<> RewardForCompleteSet(std::string collectionSetId) override;

private:
    void InitData();
    void OnTablesLoaded();
    void Subscribe();
    void OnNewArtist(const OnNewArtistComplete& signal);
    void OnPlayedEffect(const OnPlayedEffectForArtistSticker& signal);
    void OnRewardEffect(const OnPlayCollectionRewardEffect& signal);
    void OnReward(const OnRewardTempArtist& signal);
    void OnSceneLoaded(const Message& message);

    // These are references, so the class cannot be assigned.
    Container& _resolver;
    SignalBus& _signalBus;
    ArtistCollectionTemplates& templates_;
    // Built before the model, since members are made in the order of declaration. Its constructor
    // may keep the pointer but must not call through it into the model.
    ArtistCollectionAnalytic _analytic{this};
    // Its constructor loads the save and pays stars still owed from an earlier run, so the star
    // count is up to date before the manager's constructor body starts.
    ArtistCollectionModel _model;
    std::shared_ptr<EnhanceLoadingController> loading_;
    // Declared after the model, and so destroyed before it. Keep that order, so that the
    // subscriptions do not outlive the state that the handlers work on.
    SubscriptionBag subscriptions_;
    MessageSubscriptions messages_;
    int ingameArtistFragment_ = 0, artistFragmentToPlayEffect_ = 0;
};

}  // namespace game
