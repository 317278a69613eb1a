#pragma once
#include "engine/base/events/Event.h"
#include "engine/time/Task.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/content/FeatureCatalogs.h"
#include "game/liveops/events/EventSession.h"
#include "game/liveops/lavaquest/LavaQuestAnalytic.h"
#include "game/liveops/lavaquest/LavaQuestModel.h"
#include "game/liveops/lavaquest/LavaQuestRewards.h"

namespace game {

class ConfigSongData;
class ITransitionManager;
class SignalBus;
struct ConfigSongDataItem;
struct EventSongResultSignal;

// Runs the lava quest: when there is one, what its songs are, what a won or lost one changes, and what is paid for it.
// Nothing leads the player there before the pictures of the lake have been found (LavaQuestContent.cpp).
//
// A quest is set up, waits for the first visit to the lake, runs from then on, ends at the top or by the clock, and
// rests before the next one.
class LavaQuestService : public IStartable {
public:
    static constexpr const char* DATA_KEY = "LavaQuestData";
    static constexpr int kMostMilestones = 5;  // the lake has no more drums

    LavaQuestService(SignalBus& signalBus, Container& resolver, HandleFeatureCatalog& featureCatalog,
                     ITransitionManager* transitionManager);
    void Start() override { StartAsync(_disposeCts.Token()); }
    void Dispose();

    engine::Event<> OnEventStart;    // a new quest waits
    engine::Event<bool> OnEventEnd;  // whether it ended at the top

    // --- asking
    const LavaQuestModel& CurrentModel() const { return _model; }
    const LavaQuestAnalytic& Analytic() const { return _analytic; }
    bool IsInitialized() const { return _isInitialized; }
    LavaQuestConfig Config() const;  // as it can be played: what makes no sense is left out
    int TotalMilestones() const;     // of the present quest: other settings count from the next one on
    int InitialMilestone() const;
    bool IsRunning() const;  // a song that is won now counts
    bool IsCooldownActive() const;
    bool CanJoinEvent() const { return !IsCooldownActive(); }
    engine::DateTime CooldownEnd() const;
    int GetTimeRemainingSec() const;
    const std::string& GetCurrentLocation() const { return _currentLocation; }
    static int GetReviveCost() { return 100; }  // unused, as playing on is free

    // --- what happens on the lake
    void OnScreenFirstEntered();
    void BeginSong() { _playedSession = _model.SessionId; }  // the next result belongs to the present quest
    std::shared_ptr<ConfigSongDataItem> GetCurrentSong(int currentMilestone);  // null until the songs are loaded
    engine::Task<> SongsLoaded();
    // What the last leap has earned. It is paid with the call, and only once, whenever the game is killed; nothing
    // comes when there is no such leap.
    std::optional<LavaQuestPopupRewardData> PayForMilestone();
    void UpdateBannerMilestone();
    void Revive();
    void Reset();  // back to the start, in the same quest
    void EndEvent(bool isComplete);
    void DoneTutorial();
    void ShowPopupComplete();  // the offer was answered
    void SaveUserDatas(std::vector<LavaQuestUserData> userDatas);
    // Makes thirty runners for a quest that has none yet.
    engine::Task<> CreateUserData() { return CreateUserDataAsync(_disposeCts.Token()); }

    void ChangeModel(engine::FunctionRef<void(LavaQuestModel&)> change);  // for developers

    // --- ways there and back, behind the clouds
    engine::Task<> ShowPopup() { return ShowLavaQuestPopupAsync(_disposeCts.Token()); }
    engine::Task<> OpenLavaQuestScene() { return OpenLavaQuestSceneAsync(_disposeCts.Token()); }
    engine::Task<> CloseLavaQuestScene() { return CloseLavaQuestSceneAsync(_disposeCts.Token()); }
    engine::Task<> ReloadLavaQuestScene() { return ReloadLavaQuestSceneAsync(_disposeCts.Token()); }

    engine::Any AsPopupData() { return std::shared_ptr<LavaQuestService>(std::shared_ptr<void>(), this); }

    // --- content
    engine::Task<> EnsureLavaQuestAddressablesWarmupAsync();  // over when the search has succeeded or failed
    bool IsContentThere() const { return _addressablesWarmupDone; }
    // A copy of the template at that address, with what it asks for. Nothing when it does not come in time, or has no
    // T; without a time-out it may take as long as it wants. It is held by nobody but its copy.
    template <class T>
    engine::Task<engine::Ref<T>> LoadAndInstantiateComponentAsync(std::string addressKey,
                                                                  engine::Ref<engine::Entity> parent,
                                                                  float timeoutSeconds, std::string catalogBaseName,
                                                                  engine::CancelToken token) {
        const auto has = [](const engine::Entity& made) {
            return made.GetBelow<T>(engine::Inactive::Include) != nullptr;
        };
        const engine::Ref<engine::Entity> made = co_await LoadAndInstantiateAsync(
            {std::move(addressKey), parent, timeoutSeconds, std::move(catalogBaseName), has}, token);
        co_return made ? made->GetBelow<T>(engine::Inactive::Include) : nullptr;
    }

private:
    struct Part {
        std::string address;
        engine::Ref<engine::Entity> parent;
        float timeoutSeconds;
        std::string catalog;
        bool (*isWhole)(const engine::Entity& made);
    };

    engine::Task<> StartAsync(engine::CancelToken token);
    engine::Task<> WatchCalendarAsync(engine::CancelToken token);
    engine::Task<> CreateUserDataAsync(engine::CancelToken token);
    engine::Task<> AddPrefabProviderAsync(engine::CancelToken token);
    engine::Task<> ShowLavaQuestPopupAsync(engine::CancelToken token);
    engine::Task<> OpenLavaQuestSceneAsync(engine::CancelToken token);
    engine::Task<> CloseLavaQuestSceneAsync(engine::CancelToken token);
    engine::Task<> ReloadLavaQuestSceneAsync(engine::CancelToken token);
    engine::Task<> Cover() const;

    void Save() const;
    bool EventUnlocked() const;
    void OnChangeScene(const Message& message);
    void StartEvent();
    void ResetEventInternal();
    EventPhase Renew();
    void CatchUp();

    // --- songs and rewards
    void OnEventSongResultProcessed(const EventSongResultSignal& signal);
    engine::Task<> LoadSongMetadata();  // those who ask while it is under way share it
    engine::Task<> LoadSongMetadataAsync(engine::CancelToken token);
    bool LoadSongMetaDataFallback();
    bool TakeSheet(std::string_view sheet);
    void LoadSongList();
    std::vector<int> GenerateSongList() const;
    bool IsSongListValid() const;
    LavaQuestPopupRewardData GiveRewards(const std::vector<LavaQuestRewardData>& rewards);
    void GiveCoinReward(int amount);
    static std::vector<std::shared_ptr<ConfigSongDataItem>> SongsToGive(int limit);  // locked ones
    static std::vector<int> UnlockAndGetSongIds(int count);

    // --- content
    engine::Task<> WarmUpAsync(engine::CancelToken token);
    engine::Task<> EnsureLavaQuestCatalogLoadedAsync(std::string catalogBaseName, engine::CancelToken token);
    static engine::Task<> PreDownloadDependenciesAsync(std::string key, engine::CancelToken token);
    engine::Task<engine::Ref<engine::Entity>> LoadAndInstantiateAsync(Part part, engine::CancelToken token);

    SignalBus& _signalBus;
    Container& _resolver;
    HandleFeatureCatalog _featureCatalog;
    ITransitionManager* _transitionManager;

    LavaQuestModel _model;
    LavaQuestAnalytic _analytic;
    bool _isInitialized = false;
    std::string _currentLocation = "home";             // where the quest was offered last
    bool _isResultTold = false;                        // the result's card has shown all it has
    int _playedSession = 0;                            // the quest of the song that is played
    std::optional<LavaQuestPopupRewardData> _settled;  // paid when the time was up, and not told yet

    std::shared_ptr<ConfigSongData> _lavaQuestSongMetadata;
    engine::Task<> _metadataLoading, _warmup;
    bool _addressablesWarmupDone = false;
    engine::CancelSource _disposeCts;
    MessageSubscriptions _messages;
    SubscriptionBag _signals;
};

}  // namespace game
