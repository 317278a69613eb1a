#include "game/songlists/suggestions/QuickPlay.h"

#include "engine/draw/SpriteShape.h"
#include "engine/ui/RectBox.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/home/PopupSessionController.h"
#include "game/home/bars/HomeTabButton.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameService.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/CurrencySignals.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/SongListSignals.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/daily/DailySongChoiceService.h"
#include "game/songlists/suggestions/PlayOrder.h"
#include "game/songlists/suggestions/QuickPlayButtonVisualHandler.h"
#include "game/songs/play/PlayRoad.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* kCoinReason = "quick_play_with_coin";

int SongCoinCost() { return Singleton::FeatureConfig().CurrencyConfig.Config().CoinConfig.SongCoinCost; }

bool IsQuickPlayOn() { return Singleton::FeatureConfig().QuickPlayButton.IsEnabled(); }

}  // namespace

SongList QuickPlaySongFilterStrategy::GetSongConfigs(const SongFilterContext& context) {
    const auto& table = ConfigManager::Instance().configSongData();
    if (!table) return {};
    SongList sorted = InPlayOrder(table->GetSongListFilter2(context.Key.empty() ? Key() : context.Key));
    if (std::ssize(sorted) > context.MaxFilteredSongCount)
        sorted.resize(static_cast<std::size_t>(std::max(0, context.MaxFilteredSongCount)));
    return sorted;
}

bool QuickPlayResultSongListController::IsWanted() {
    return IsQuickPlayOn() && GlobalService::Instance().CurrentSessionSongPlay();
}

bool QuickPlayResultSongListController::CanGetSongList() const { return GlobalService::Instance().cacheIsTutorialDone; }

SongList QuickPlayResultSongListController::GetSongList() {
    SongFilterContext context;
    context.MaxFilteredSongCount = static_cast<int>(suggestions::kCount);
    return QuickPlaySongFilterStrategy().GetSongConfigs(context);
}

bool QuickPlaySongSystemInstaller::CanInstall() const { return IsQuickPlayOn(); }

void QuickPlaySongSystemInstaller::Install(ContainerBuilder& builder) {
    GameFeatureInstaller::Install(builder);
    builder.Register<QuickPlaySongFilterStrategy>(Lifetime::Scoped).AsSelf().As<ISongFilterStrategy>();
}

void HomeQuickPlayButton::Construct(SignalBus* signalBus, CurrencyService<CurrencyType>* coins) {
    coins_ = Singleton::FeatureConfig().CurrencyConfig.IsEnabled() ? coins : nullptr;
    _buttonVisualHandler->coinsInsteadOfVideo = {this, &HomeQuickPlayButton::PaysWithCoins};
    signalBus_ = signalBus;
}

void HomeQuickPlayButton::OnCreated() {
    if (!IsQuickPlayOn()) Owner().SetActive(false);
}

void HomeQuickPlayButton::OnEnabled() {
    if (coins_ && signalBus_) {
        const auto onSpent = [this](const CoinSpendEffectCompletedSignal& signal) {
            if (bought_ && signal.ModifyContext.ModifyReason == kCoinReason) {
                const SongPtr song = std::exchange(bought_, nullptr);
                if (!IsSongStarting()) QuickPlaySongNoAds(song);  // a card's button may have been quicker
            } else {
                _buttonVisualHandler->UpdateButtonVisuals(song_);  // a card may have bought its song
            }
        };
        signals_.Add(signalBus_->Subscribe<CoinSpendEffectCompletedSignal>({*this, onSpent}));
    }
    if (!signalBus_) return;
    signals_.Add(signalBus_->Subscribe<QuickPlaySongChangeSignal>({this, &HomeQuickPlayButton::OnQuickPlaySongChange}));
    // Any purchase may have opened its song.
    signals_.Add(signalBus_->Subscribe<SongUnlockSignal>(
        {*this, [this](const SongUnlockSignal&) { _buttonVisualHandler->UpdateButtonVisuals(song_); }}));
}

float HomeQuickPlayButton::ButtonWidth() const { return RectBox::Need(Owner()).Width(); }

void HomeQuickPlayButton::OnQuickPlaySongChange(const QuickPlaySongChangeSignal& signal) {
    song_ = signal.CurrentExpandedSongID == -1 ? signal.FirstSongInCurrentList
                                               : CatalogueSong(signal.CurrentExpandedSongID);
    _buttonVisualHandler->UpdateButtonVisuals(song_);
}

void HomeQuickPlayButton::QuickPlayButton_OnClicked() {
    if (bought_) return;
    if (!song_) {  // it is the player's to choose
        auto* choice = FindGameService<DailySongChoiceService>();
        if (choice && DailySongChoiceService::IsAwaited()) choice->Offer();
        return;
    }
    const QuickPlayFace shown = _buttonVisualHandler->CurrentButtonState();
    _buttonVisualHandler->UpdateButtonVisuals(song_);
    if (PlayRoad::NeedsVideo(*song_) && PaysWithCoins()) {
        if (shown == _buttonVisualHandler->CurrentButtonState()) BuyWithCoins();  // not before the coin was seen
        return;
    }
    const bool isNext = _buttonVisualHandler->CurrentButtonState() >= QuickPlayFace::Next;
    const bool needsVideo = PlayRoad::NeedsVideo(*song_);
    GlobalService::Instance().CurrentSongPlayType =
        needsVideo ? (isNext ? "next_ad_home" : "play_ad_home") : (isNext ? "next_home" : "play_home");
    if (!needsVideo) return QuickPlaySongNoAds(song_);
    const int method = isNext ? UNLOCK_METHOD::QUICK_PLAY_NEXT_WITH_ADS : UNLOCK_METHOD::QUICK_PLAY_NORMAL_WITH_ADS;
    SongVideoUnlock::Instance().Ask(
        {.song = song_, .unlockMethod = method, .play = {this, &HomeQuickPlayButton::QuickPlaySongNoAds}});
}

bool HomeQuickPlayButton::PaysWithCoins() const {
    return coins_ && !PopupSessionController::HasInternet() &&
           coins_->GetCurrencyBalance(CurrencyType::Coin) >= SongCoinCost();
}

void HomeQuickPlayButton::BuyWithCoins() {
    const CurrencyModifyContext context{.ModifySourceTransform = Owner(),
                                        .ModifyReason = kCoinReason,
                                        .ModifySourceId = song_->IdToString(),
                                        .AutoPlayEffects = true};
    bought_ = song_;
    const auto unlock = [this, song = song_] {
        SongUtilities::UnlockSong(*song, UNLOCK_METHOD::COIN, kCoinReason, signalBus_);
    };
    if (!coins_->TrySpendCurrency(CurrencyType::Coin, SongCoinCost(), context, {*this, unlock})) bought_.reset();
}

void HomeQuickPlayButton::QuickPlaySongNoAds(const SongPtr& song) {
    song->IsQuickPlayed = true;  // only now: a video that is given up leaves no mark
    const auto before = [song] {
        GlobalService& session = GlobalService::Instance();
        session.detailedSongLocation = session.GetDetailSongLoc(1, "");
        AnalyticsHelper::LogSongClick(*song, "normal");
    };
    StartPlay(song, {.transition = PlayTransition::Cover, .before = before});
}

void QuickPlayBottomBarButtonAdapter::OnCreated() {
    const bool on = IsQuickPlayOn();
    const std::string name = _originalHomeTabButton->Owner().name;
    (on ? _quickPlayHomeTabButton : _originalHomeTabButton)->Owner().SetActive(true);
    Destroy((on ? _originalHomeTabButton : _quickPlayHomeTabButton)->Owner());
    if (!on) return SetEnabled(false);
    _quickPlayHomeTabButton->Owner().name = name;  // whoever looks for the home button finds this one
}

void QuickPlayBottomBarButtonAdapter::OnEnabled() {
    messages_.Add(MessageBusType::OnChangeSceneType,
                  {*this, [this](const Message& message) { ShowFor(message.data.Or(MergeSceneType::HOME)); }});
}

// The other buttons have settled, and nothing has been drawn yet.
void QuickPlayBottomBarButtonAdapter::OnFirstFrame() {
    Entity& tab = _quickPlayHomeTabButton->Owner();
    std::vector<Entity*> others = tab.Parent()->Children();
    std::erase_if(others, [&](const Entity* one) { return one == &tab || !one->OwnActive(); });
    tab.SetSiblingIndex(tab.Parent()->ChildCount());
    if (const std::size_t middle = others.size() / 2; middle < others.size())
        tab.SetSiblingIndex(others[middle]->SiblingIndex());
    const MergeSceneType shown = ConfigManager::Instance().CurrentSceneType();
    ShowFor(shown == MergeSceneType::NONE ? MergeSceneType::HOME : shown);
}

void QuickPlayBottomBarButtonAdapter::ShowFor(MergeSceneType tab) {
    const bool isHome = tab == MergeSceneType::HOME;
    if (signalBus_) signalBus_->Fire(QuickPlayButtonVisibilityChangeSignal{isHome});
    _quickPlayHomeTabButton->SetVisiblity(!isHome);
    _quickPlayHomeTabButton->SetActive(false);
    if (isHome)
        _quickPlayHomeTabButton->SetPreferredWidth(_quickPlayButton->ButtonWidth() + _quickPlayButtonAddonWidth);
}

void QuickPlayResultBottomBarVisualAdapter::OnFirstFrame() { _bottomBarVisualState->SetState(IsQuickPlayOn() ? 1 : 0); }

}  // namespace game
