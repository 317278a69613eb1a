/*
 * Turns a settled play into what the card displays and connects the card to the scope of its
 * scene. The installer registers one adapter and the configuration that fits the difficulty of the
 * current song. The adapter passes data and configuration to the view together, starts its
 * animation at most once and reports its end to whoever set OnCardAnimationComplete.
 */
#include "game/kit/scopes/Installer.h"
#include "game/player/GlobalService.h"
#include "game/player/inventory/Counter.h"
#include "game/result/PlaySettlement.h"
#include "game/result/card/HomeUISongResultCardView.h"
#include "game/songlists/SongCover.h"
#include "game/songs/SongTitle.h"

namespace game {

SongResultCardData SongResultCardData::OfPlay(const PlaySettlement& play) {
    const SongPtr current = GlobalService::Instance().CurrentSongPlay();
    // Stands in when no song is current, so the texts and the cover come from a default item
    // instead of a null pointer.
    const ConfigSongDataItem none;
    const ConfigSongDataItem& song = current ? *current : none;
    // The perfect and streak counts come from the running counter, not from the settlement, so
    // this must be called before the counter is used for another play.
    const ResultCardStats stats{.Score = play.data.FinalScore,
                                .Star = play.context.Star,
                                .Crown = play.context.Crown,
                                .PerfectCount = TheCounter().perfect,
                                .MaxStreakCount = TheCounter().perfect_streak,
                                .Accuracy = play.data.Accuracy,
                                .NoteTappedCount = play.context.NoteTappedCount,
                                .Coins = play.coins,
                                .IsNewBest = play.data.IsNewHigh,
                                .IsBestOfToday = play.data.IsOnlyToday};
    return {stats, song.squareCover, TitleOf(song), song.difficulty, ArtistOf(song), SongCover::BuiltIn(song)};
}

namespace {

// Hands a result to the card, together with the look of the song's difficulty.
class HomeUISongResultCardAdapter : public engine::Object, public ISongResultCardAdapter {
public:
    HomeUISongResultCardAdapter(HomeUISongResultCardConfig& cardConfig, HomeUISongResultCardView& cardView)
        : cardConfig_(cardConfig), cardView_(cardView) {
        // The callback is looked up when the event fires, so it may be set after construction, as
        // the result screen does.
        cardView.OnAnimationCompleteEvent += {*this, [this] {
                                                  if (OnCardAnimationComplete) OnCardAnimationComplete();
                                              }};
    }
    void SetupCardData(const ISongResultCardData& data) override { cardView_->SetupData({data, cardConfig_}); }
    void PlayCardAnimation() override {
        // Several steps may ask for the animation; the first call wins and later ones do nothing.
        if (!std::exchange(isActivated_, true)) cardView_->PlayAnimation();
    }

private:
    const HomeUISongResultCardConfig& cardConfig_;
    engine::Ref<HomeUISongResultCardView> cardView_;
    bool isActivated_ = false;
};

}  // namespace

enum class ResultCardType : int { Level1 = 0, Level2 = 1, Level3 = 2 };
DESCRIBED_ENUM(ResultCardType, Level1, Level2, Level3)

// Gives a scope that has a result card the adapter for it.
class HomeUIResultCardInstaller : public ScriptableObjectInstaller {
public:
    std::map<ResultCardType, HomeUISongResultCardConfig> _songResultCardConfigs;

    void Install(ContainerBuilder& builder) override {
        ScriptableObjectInstaller::Install(builder);
        builder.Register<HomeUISongResultCardAdapter>(Lifetime::Singleton).As<ISongResultCardAdapter>();
        // The difficulty is read once, on installation. Without a song it counts as Easy, which
        // gives Level1.
        const SongPtr song = GlobalService::Instance().CurrentSongPlay();
        builder.RegisterInstance(std::make_shared<HomeUISongResultCardConfig>(
            GetResultCardConfig(song ? song->songDifficulty : SongDifficulty::Easy)));
    }
    const HomeUISongResultCardConfig& GetResultCardConfig(SongDifficulty difficulty) {
        using enum SongDifficulty;
        // Expert gives Level2, Hell gives Level3, and what is not named here falls to Level1.
        // Indexing the map adds a default entry when a level has no configuration, which is why
        // this method is not const.
        return _songResultCardConfigs[difficulty == Hard || difficulty == Expert   ? ResultCardType::Level2
                                      : difficulty == Master || difficulty == Hell ? ResultCardType::Level3
                                                                                   : ResultCardType::Level1];
    }
    DESCRIBED(HomeUIResultCardInstaller, _songResultCardConfigs)
};

}  // namespace game
