#include "game/liveops/songrace/SongRaceManager.h"

#include "game/ads/InterstitialBreakPopup.h"
#include "game/app/SceneManager.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/home/list/UGUI_Home.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/scopes/AppStateCallBack.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/songrace/SongRaceCatalogController.h"
#include "game/liveops/songrace/SongRaceModel.h"
#include "game/liveops/songrace/SongRaceService.h"
#include "game/liveops/songrace/SongRaceSignals.h"
#include "game/liveops/songrace/SongRaceUtil.h"
#include "game/player/GlobalService.h"
#include "game/player/inventory/Counter.h"
#include "game/result/AfterPlay.h"
#include "game/result/PlaySettlement.h"
#include "game/result/ResultNews.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/views/ScreenCover.h"

namespace game {

using engine::DateTime, engine::TimeSpan;

namespace {

constexpr int kEndPriority = 999, kRankUpPriority = 998;

engine::PerRun<SongRaceManager*> current;

SongRaceLocationState LocationOf(Scenes scene) {
    if (scene == Scenes::MergeSceneUI_3) return SongRaceLocationState::home;
    return scene == Scenes::ResultUI ? SongRaceLocationState::result : SongRaceLocationState::other;
}

}  // namespace

SongRaceManager* SongRaceManager::Instance() { return *current; }

SongRaceManager::SongRaceManager(SongRaceService& service, ISongRaceModel& model, SongRaceCatalogController& catalog,
                                 SignalBus& signalBus)
    : service_(service), model_(model), catalog_(catalog), signalBus_(signalBus), analytics_(this) {
    *current = this;
    signals_.Add(signalBus.Subscribe<SongRaceStartEvent>([this](const auto&) { isEndFlowProcessing_ = false; }))
        .Add(signalBus.Subscribe<SongRaceEndEvent>([this](const auto&) { CheckSongRaceLooseWin(); }))
        .Add(signalBus.Subscribe<SongRaceCheckLooseWinSignal>([this](const auto&) { CheckSongRaceLooseWin(); }))
        .Add(signalBus.Subscribe<SongResultCardOnAnimationComplete>([this](const auto&) { isResultShown_ = true; }));
    AppStateCallBack::OnApplicationPauseEvent() += {self_, [this](bool paused) {
                                                        if (!paused) CheckAfterResume(life_.Token());
                                                    }};
    AppStateCallBack::OnApplicationFocusEvent() += {self_, [this](bool focused) {
                                                        if (focused) CheckAfterResume(life_.Token());
                                                    }};
    service.SetManager(*this);
}

SongRaceManager::~SongRaceManager() {
    if (*current == this) *current = nullptr;
}

void SongRaceManager::Dispose() {
    life_.Cancel();
    signals_.Dispose();
}

// ---------------------------------------------------------------- what is asked
bool SongRaceManager::IsOn() { return Singleton::FeatureConfig().SongRace.IsEnabled(); }

bool SongRaceManager::CheckSongStart() {
    return GlobalService::CountSongStart() >= Singleton::FeatureConfig().SongRace.Config().BeginSongStart;
}

// Without a goal or a length there is nothing to race for.
bool SongRaceManager::IsEnabled() const {
    const SongRaceConfig& config = Singleton::FeatureConfig().SongRace.Config();
    return IsOn() && service_.IsInitialized() && config.RequiredStarsForGoal > 0 && config.EventDurationInSeconds > 0 &&
           !service_.IsInCoolDown() && CheckSongStart();
}
bool SongRaceManager::IsEventStarted() const { return IsOn() && service_.IsEventStarted(); }
bool SongRaceManager::IsDuringEvent() const {
    return IsOn() && (service_.IsEventStarted() || !model_.IsRewardClaimed());
}
bool SongRaceManager::HasNews() const {
    return IsOn() && (TheSongRace().StarsOnTheWay > 0 || (isEndFlowProcessing_ && !model_.IsRewardClaimed()));
}
int SongRaceManager::GetAccumulatedStars() const { return model_.AccumulatedStars(); }
int SongRaceManager::GetTotalStarsRequired() const { return model_.TotalStarsRequired(); }
int SongRaceManager::GetSongRaceSectionId() const { return model_.SectionId(); }
TimeSpan SongRaceManager::GetRemainingEventTime() const { return model_.GetRemainingTime(DateTime::UtcNow()); }
TimeSpan SongRaceManager::GetRemainingFreeRevive() const {
    return IsOn() ? model_.GetRemainingFreeReviveTime() : TimeSpan();
}

SongRaceFakeConfig SongRaceManager::GetFakeConfigBaseOnUserStar(int stars) const {
    return RowOfStars(model_.FakeRaceConfigs(), stars);
}
SongRaceRewardConfig SongRaceManager::GetRewardConfigByStar(int stars) const {
    return service_.GetRewardConfigByRank(GetPlayerRank(stars));
}

// ---------------------------------------------------------------- the course of a race
void SongRaceManager::TryLoadSongRace() {
    if (!IsOn()) return;
    catalog_.EnsureCatalogLoadedIfNeeded();
    SongRaceUtil& race = TheSongRace();
    race.SongRaceCurrentLocation = LocationOf(SceneManager::CurrentScene());
    if (race.SongRaceCurrentLocation == SongRaceLocationState::other) isResultShown_ = false;
    const bool isCardOnHome = IsResultOnHome() && !service_.Config().EnableEventBanner;  // for stars to fly to
    if (race.SongRaceCurrentLocation == SongRaceLocationState::home && !isCardOnHome) race.StarsOnTheWay = 0;
    if (service_.IsEventStarted()) return;
    service_.LoadSongRace();
    CheckSongRaceLooseWin();
}

void SongRaceManager::LoadOrStartNewSongRace() {
    catalog_.EnsureCatalogLoadedIfNeeded();  // the tables are built in: nobody waits for it
    if (!IsOn() || service_.IsEventStarted()) return;
    service_.LoadSongRace();
    if (!service_.IsEventStarted()) {
        CheckSongRaceLooseWin();  // a prize that waits is never lost to a new race
        if (!model_.IsRewardClaimed() || !IsEnabled()) return;
        service_.StartNewSongRace();
    }
    signalBus_.Fire(SongRaceRefreshSongListEvent{});
}

void SongRaceManager::AddStarsFromLastPlayedSong() {
    Counter& play = TheCounter();
    const int more = StarsOfPlay() - play.raceStars;
    if (more <= 0) return;
    play.raceStars = StarsOfPlay();
    model_.AddStars(more);
    TheSongRace().StarsOnTheWay += more;
    analytics_.LogRaceStarEarn();
    if (model_.HasReachedGoal()) service_.StopSongRace();
}

void SongRaceManager::TestReward(int stars) {
    if (!Instance()) return;
    TheCounter().star = stars;
    TheCounter().raceStars = 0;
    Instance()->AddStarsFromLastPlayedSong();
    TheSongRace().StarsOnTheWay = 0;  // there is no result for them to fly from
    Instance()->signalBus_.Fire(SongRaceRefreshSongListEvent{});
}

void SongRaceManager::CheckRankUp() {
    const int rank = GetPlayerRank(model_.AccumulatedStars());
    if (rank < 1 || rank >= TheSongRace().OldRank) return;
    TheSongRace().OldRank = rank;
    SV_Root::Instance().LoadPopup(PopupID::SongRaceRankUpPopup, SongRacePopupData{nullptr, this, nullptr, ""}, true,
                                  kRankUpPriority);
}

void SongRaceManager::RewardForCurrentRank() { model_.RewardSongRace(); }

// ---------------------------------------------------------------- its end
void SongRaceManager::CheckSongRaceLooseWin() {
    if (isEndFlowProcessing_ || !IsOn() || service_.IsEventStarted() || model_.IsRewardClaimed()) return;
    isEndFlowProcessing_ = true;
    ShowEnd(life_.Token());
}

// Nothing else covers home or the result, whose own popups come first. An open race screen goes over to the end itself.
bool SongRaceManager::IsPlaceForEnd() const {
    const SV_Root* views = SV_Root::Known();
    if (!views || GlobalService::Instance().isGamePlay || EventSystemController::Instance().IsLocked()) return false;
    if (InterstitialBreakHandler::IsInstanceValid() && InterstitialBreakHandler::Instance().isShow) return false;
    if (views->CurrentPopup() == engine::KeyToText(PopupID::SongRaceFakeUI)) return false;
    const Scenes scene = SceneManager::CurrentScene();
    if (scene == Scenes::MergeSceneUI_3) {
        return engine::TheWorld().FindAny<UGUI_Home>() && TheSongRace().StarsOnTheWay == 0 && !ResultNews::IsLeft();
    }
    return scene == Scenes::ResultUI && isResultShown_ && TheSongRace().StarsOnTheWay == 0 && IsFreeOfPopups();
}

engine::Task<> SongRaceManager::ShowEnd(engine::CancelToken) {
    constexpr double kLook = 0.25;  // seconds
    constexpr int kCalmLooks = 6;   // a result's own popups follow each other
    int looks = 0;
    co_await catalog_.EnsureCatalogLoadedIfNeeded();
    // An avatar may be the prize, and a race of an earlier version has no tables of its own.
    co_await SongRaceModel::CountAvatars();
    if (const engine::Task<> tables = service_.LatestTables()) co_await tables;
    while (IsOn() && !service_.IsEventStarted() && !model_.IsRewardClaimed()) {
        looks = IsPlaceForEnd() ? looks + 1 : 0;
        if (looks >= (SceneManager::CurrentScene() == Scenes::ResultUI ? kCalmLooks : 1)) {
            SongRaceUtil& race = TheSongRace();
            if (race.EndRank < 1) race.EndRank = GetPlayerRank(model_.AccumulatedStars());
            const PopupAnswer answer = co_await SV_Root::Instance().LoadPopup(
                PopupID::SongRaceFakeUI,
                SongRacePopupData{&service_, this, &signalBus_, SongRacePopupData::kFromEnd, race.EndRank}, true,
                kEndPriority);
            if (answer != PopupAnswer::Refused) co_return;
        }
        co_await engine::Seconds(kLook);
    }
    isEndFlowProcessing_ = false;
}

engine::Task<> SongRaceManager::CheckAfterResume(engine::CancelToken) {
    for (int frame = 0; frame < 2; ++frame) co_await engine::NextFrame();
    CheckSongRaceLooseWin();
}

}  // namespace game
