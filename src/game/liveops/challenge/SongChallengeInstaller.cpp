#include "engine/files/Preferences.h"
#include "engine/ui/RectBox.h"
#include "game/home/bars/BottomBarSignals.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/liveops/challenge/SongChallengeController.h"
#include "game/liveops/challenge/SongChallengeProgressUI.h"
#include "game/liveops/challenge/SongChallengeSongCardButton.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/result/ISongResultProcessor.h"
#include "game/result/list/ResultSongList.h"

namespace game {
namespace {

// Keeps the countdown on the challenge tab's button, once the player has been there.
class SongChallengeHomeNotificationController {
public:
    SongChallengeHomeNotificationController(Container& scope, SignalBus& bus)
        : challenge_(*SongChallengeController::In(&scope)), bus_(bus) {
        bus.Subscribe<SongChallengeUGUIOpenSignal>(
            {self_, [this](const SongChallengeUGUIOpenSignal&) { SendTimerNotification(); }});
        challenge_.OnEventStart += {self_, [this] { SendTimerNotification(); }};
        challenge_.OnEventEnd += {self_, [this] { SendTimerNotification(); }};
        messages_.Add(MessageBusType::OnSceneLoaded, [this](const Message& message) {
            if (message.data.Or(Scenes::IntroScene) == Scenes::MergeSceneUI_3) SendTimerNotification();
        });
    }

private:
    void SendTimerNotification() const {
        if (challenge_.GetTimeStatus() == EventTimeStatus::NotStarted ||
            !engine::ThePreferences().Bool(EventChallengeHelper::UGUI_BATTLE_FIRST_SHOW_KEY))
            return;
        bus_.Fire(
            BotItemTimerNotification{MergeSceneType::BATTLE_MODE, challenge_.GetDuration(), !challenge_.IsUnlocked()});
    }

    engine::Object self_;  // handlers bound to it are removed with this object
    SongChallengeController& challenge_;
    SignalBus& bus_;
    MessageSubscriptions messages_;
};

// The result of a challenge song counts for the session, and for the player like any other.
class SongChallengeResultProcessor : public ISongResultProcessor {
public:
    explicit SongChallengeResultProcessor(Container& scope) : challenge_(*SongChallengeController::In(&scope)) {}

    SongResultProcessedData Process(const SongResultContext& context) override {
        const bool isFirstRound = !TheCounter().isResultStored;
        SongResultProcessedData outcome = SongResultProcessor().Process(context);
        const SongResultProcessedData inSession = challenge_.RecordResult(context, isFirstRound);
        outcome.IsOnlyToday = inSession.IsNewHigh && !outcome.IsNewHigh;
        outcome.IsNewHigh = inSession.IsNewHigh;
        outcome.FinalScore = inSession.FinalScore;
        return outcome;
    }

protected:
    SongChallengeController& challenge_;
};

// The result of a play in the song challenge. Its screen lists the session's songs under the bar of stars.
class SongChallengeResult : public SongChallengeResultProcessor, public IResultSongListController {
public:
    explicit SongChallengeResult(Container& scope) : SongChallengeResultProcessor(scope), scope_(scope) {}

    SongResultProcessedData Process(const SongResultContext& context) override {
        const SongResultProcessedData outcome = SongChallengeResultProcessor::Process(context);
        ShowStars();
        return outcome;
    }

    bool CanGetSongList() const override {
        return challenge_.IsUnlocked() && GlobalService::Instance().CurrentSongPlayType != "tutorial";
    }
    GAME_PLAY_MODE GetGamePlayMode() const override { return GAME_PLAY_MODE::SONG_CHALLENGE; }
    bool CanBeNext(const ConfigSongDataItem& song) const override {
        return challenge_.GetSongButtonState(song) != ChallengeSongState::StarLocked;
    }

    SongList GetSongList() override { return challenge_.SongsInTurn(); }
    std::shared_ptr<ISongModel> GetSongModel(const std::string& id) const override {
        return std::make_shared<SongChallengeSong>(challenge_.SessionSong(id));
    }
    void UpdateSongCardVisual(SongCardUGUI& card) override {
        SongChallengeSongCardButton::SetupSongcardVisual(card, scope_);
    }

    void SetResultSongContainer(IResultSongContainer& container) override {
        engine::RectBox *place = container.EventProgressContainer(), *header = container.HeaderPrefab();
        if (bar_ || !place || !header) return;
        header->SetSize(header->Size() + engine::Vec2(0, place->Size().y));
        bar_ = scope_.Instantiate(*scope_.Resolve<SongChallengeAssetConfig>().StarProgressBarUI, &place->Owner())
                   .Get<SongChallengeProgressUI>();
        ShowStars();
    }
    void PlaySongListAnimation() override {
        if (bar_) bar_->PlayProgressEffect();
    }

private:
    void ShowStars() const {
        if (bar_)
            bar_->Init(SongChallengeController::GetPlayerMileStoneMarkValues(), challenge_.GetPlayerCurrentStar(),
                       challenge_.PreviousStarCount());
    }

    Container& scope_;
    engine::Ref<SongChallengeProgressUI> bar_;
};

struct SongChallengeHomeInstaller : IInstaller {
    void Install(ContainerBuilder& builder) override {
        DeclareSignal<SongChallengeUGUIOpenSignal>(builder);
        builder.RegisterEntryPoint<SongChallengeHomeNotificationController>();
    }
};

struct SongChallengeResultInstaller : IInstaller {
    void Install(ContainerBuilder& builder) override {
        builder.Register<SongChallengeResult>(Lifetime::Scoped).As<ISongResultProcessor, IResultSongListController>();
    }
};

}  // namespace

// Puts the challenge into the game's scope, with an installer each for home and for the result of its songs, keyed by
// the challenge and the scene.
class SongChallengeInstaller : public GameFeatureInstaller {
public:
    SongChallengeAssetConfig _assetConfig;

    bool CanInstall() const override { return EventChallengeHelper::AvailableChallenge(); }
    void Install(ContainerBuilder& builder) override {
        constexpr EventChallengeType kType = EventChallengeType::SongChallenge;
        builder.Register<SongChallengeController>(Lifetime::Singleton)
            .AsSelf()
            .As<IEventChallengeTimer, IEventChallengeController>()
            .Keyed(kType);
        builder.Register<SongChallengeModel>(Lifetime::Singleton);
        builder.Register<SongChallengeResultProcessor>(Lifetime::Singleton).As<ISongResultProcessor>().Keyed(kType);
        builder.RegisterInstance(_assetConfig);
        builder.Register<SongChallengeHomeInstaller>(Lifetime::Singleton)
            .As<IInstaller>()
            .Keyed({kType, Scenes::MergeSceneUI_3});
        builder.Register<SongChallengeResultInstaller>(Lifetime::Singleton)
            .As<IInstaller>()
            .Keyed({kType, Scenes::ResultUI});
        GameFeatureInstaller::Install(builder);
    }
    void OnContainerBuilt(Container& scope) override { SongChallengeController::In(&scope)->Initialize(); }
    DESCRIBED(SongChallengeInstaller, _assetConfig)
};

}  // namespace game
