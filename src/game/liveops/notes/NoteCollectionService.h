#pragma once
#include "engine/motion/Tween.h"
#include "engine/time/Task.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/services/RuvGDKServiceSO.h"
#include "game/liveops/notes/NoteCollectionAnalytic.h"
#include "game/liveops/notes/NoteCollectionAssetConfig.h"
#include "game/liveops/notes/NoteCollectionModel.h"
#include "game/rewards/songs/RewardPopupModel.h"

namespace engine {
class RectBox;
}

namespace game {

struct OnTileHit_PointerDownArgs;

// What was collected in one play.
struct NoteCollectionGameplaySession {
    std::string SessionId;
    int NoteCount = 0;
};

// Keeps the notes that the player hits in a jar, and pays for every full one: a song, a theme, or minutes without
// advertisements between songs. It is there for the whole run: RuvGDKServiceLoader hands it out.
class NoteCollectionService : public IRuvGDKService, public engine::Object {
public:
    struct RewardType {
        static constexpr const char *SONG = "song", *THEME = "theme", *FREE_FS = "free_fs";
        static constexpr const char* COINS = "coins";  // where no song, or no theme, is left
    };

    explicit NoteCollectionService(NoteCollectionAssetConfig assetConfigs) : _assetConfigs(std::move(assetConfigs)) {}
    ~NoteCollectionService() override { Dispose(); }
    static NoteCollectionService* Find();  // null unless it is there and switched on
    static void ReloadSave();              // an account's has taken the place of the device's

    void Initialize() override { Start(life_.Token()); }
    bool IsInitialized() const override { return isInitialized_; }
    void Dispose();

    static const NoteCollectionConfig& Config();
    static std::string KindOf(const NoteColelctionReward& reward);  // a RewardType: what it pays now
    const std::optional<NoteCollectionGameplaySession>& GameplaySession() const { return _gameplaySession; }
    const NoteCollectionAnalytic& Analytic() const { return *analytic_; }
    bool IsEnabledTileOverlay() const { return isInitialized_ && Config().SpecialNotes; }
    int GetGameplaySessionNoteCount() const { return _gameplaySession ? _gameplaySession->NoteCount : -1; }
    int GetTotalNoteCount() const { return _model.Data.NoteCount; }
    const NoteCollectionMileStone& GetCurrentMileStone() const { return _model.GetCurrentMileStone(); }
    int GetCurrentProgressCount() const { return _model.GetCurrentProgressCount(); }
    int GetPreviousProgressCount() const { return _model.CachePreviousProgressCount; }
    void UpdatePreviousProgressCount() { _model.CachePreviousProgressCount = GetCurrentProgressCount(); }
    void KeepNotes();  // what the play has collected since the last call belongs to the player

    // Pays what was reached: one milestone when the player claims by a button, else all. The popup that shows them
    // tells `continueCallBack` when it closes.
    void ProcessMileStone(engine::Delegate<void(bool)> continueCallBack = {});

    engine::Event<int> OnNoteCountChanged;  // of this play
    engine::Event<> OnReward;               // something was paid

private:
    engine::Task<> Start(engine::CancelToken token);
    void OnGameplaySetupCompleted(const Message&);
    void OnTileHit(const OnTileHit_PointerDownArgs& hit);
    void OnChangeScene(const Message& message);
    void OnSceneLoaded(const Message& message);
    engine::Task<> ShowInPlay(engine::CancelToken token);
    engine::Task<> ShowOnHome(engine::CancelToken token);
    engine::Task<> PayWhatWaits(engine::CancelToken token);
    engine::Task<> ShowOnResult(engine::CancelToken token);
    engine::Task<engine::Ref<engine::RectBox>> ShowCount(engine::Ref<engine::Entity> place);

    RewardModel Grant(const NoteColelctionReward& reward);
    RewardModel GrantSong(const std::string& id) const;
    RewardModel GrantCoins(const char* reason) const;
    RewardModel GrantTheme(const std::string& id) const;
    RewardModel GrantQuietTime(int minutes);
    static SongPtr GetSongReward(const std::string& id);
    static std::string GetThemeReward(const std::string& id);  // empty when the player has all
    static engine::Task<> ShowRewardIcon(engine::Ref<NoteCollectionRewardIconConfig> icons,
                                         engine::Ref<engine::Image> target);
    void UpdatePropertiesFSAds(float seconds);

    NoteCollectionModel _model;
    NoteCollectionAssetConfig _assetConfigs;
    std::optional<NoteCollectionGameplaySession> _gameplaySession;
    std::optional<NoteCollectionAnalytic> analytic_;
    bool isInitialized_ = false;
    bool isCardAwaited_ = false;           // home is to show its result
    int notesKept_ = 0;                    // of this play, in the jar already
    engine::Ref<engine::Entity> overlay_;  // the counter of a play
    engine::Tween _expiryTween;
    engine::CancelSource life_;
    MessageSubscriptions messages_;
};

// The asset that makes the service: resources/config/NoteCollection.json.
class NoteCollectionServiceSO : public RuvGDKServiceSO {
public:
    NoteCollectionAssetConfig _assetConfigs;
    void Initialize() override;
    DESCRIBED(NoteCollectionServiceSO, _assetConfigs)
};

}  // namespace game
