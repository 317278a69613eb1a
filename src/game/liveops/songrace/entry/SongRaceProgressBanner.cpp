#include "game/liveops/songrace/entry/SongRaceProgressBanner.h"

#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/songrace/ISongRaceManager.h"
#include "game/liveops/songrace/SongRaceService.h"
#include "game/liveops/songrace/SongRaceSignals.h"
#include "game/liveops/songrace/SongRaceUtil.h"
#include "game/liveops/songrace/entry/SongRaceBanner.h"
#include "game/liveops/songrace/field/RaceClock.h"
#include "game/result/card/HomeUISongResultCardView.h"
#include "game/songlists/stars/StarCrownUITarget.h"
#include "game/ui/views/SV_Root.h"

namespace game {

void SongRaceProgressBanner::Construct(ISongRaceManager* songRaceManager, SongRaceService* songRaceService,
                                       SignalBus* signalBus) {
    manager_ = songRaceManager;
    service_ = songRaceService;
    signalBus_ = signalBus;
}

void SongRaceProgressBanner::OnEnabled() {
    if (!manager_) return;
    _currentPlayerStars = std::max(0, manager_->GetAccumulatedStars() - TheSongRace().StarsOnTheWay);
    UpdateProgress(_currentPlayerStars, manager_->GetTotalStarsRequired());
    Start(StartTimer());
    Start(ShowLastSong());
}

void SongRaceProgressBanner::OnFirstFrame() { SwayCrafts(_character1, _character2, _animationDuration); }

void SongRaceProgressBanner::OnDisabled() { EventSystemController::Instance().RemoveEventSystemLocker(*this); }

engine::Routine SongRaceProgressBanner::StartTimer() {
    for (;;) {
        const engine::TimeSpan left = manager_->GetRemainingEventTime();
        _timeText->text = RaceClock(manager_->IsEventStarted() ? left : engine::TimeSpan());
        co_await engine::Seconds(1);
    }
}

// Only a result has stars to let fly.
bool SongRaceProgressBanner::CanStarsFly() const {
    return _starCrownTarget && GetWorld().FindAny<HomeUISongResultCardView>();
}

engine::Routine SongRaceProgressBanner::ShowLastSong() {
    constexpr double kFlight = 8, kGoalIsSeen = 2;  // seconds
    do co_await engine::NextFrame();
    while (!service_->IsInitialized());
    if (!manager_->IsDuringEvent()) co_return;
    SongRaceUtil& race = TheSongRace();
    if (race.StarsOnTheWay > 0 && CanStarsFly()) {
        _starCrownTarget->Init();
        const double until = engine::TheClock().Real() + kFlight;
        co_await engine::Until([&] { return race.StarsOnTheWay <= 0 || engine::TheClock().Real() >= until; });
    }
    race.StarsOnTheWay = 0;
    _currentPlayerStars = manager_->GetAccumulatedStars();
    UpdateProgress(_currentPlayerStars, manager_->GetTotalStarsRequired());
    if (manager_->IsEventStarted()) co_return;
    if (Active() && _currentPlayerStars >= manager_->GetTotalStarsRequired()) {
        EventSystemController::Instance().AddEventSystemLocker(*this);
        co_await engine::Seconds(kGoalIsSeen);
        EventSystemController::Instance().RemoveEventSystemLocker(*this);
    }
    co_await engine::Until([] { return !SV_Root::Instance().HavePopupOrScreen(); });
    signalBus_->Fire(SongRaceCheckLooseWinSignal{});
}

void SongRaceProgressBanner::OnAnyStarOrCrownJumpComplete() {
    SongRaceUtil& race = TheSongRace();
    race.StarsOnTheWay = std::max(0, race.StarsOnTheWay - 1);
    _currentPlayerStars = std::clamp(_currentPlayerStars + 1, 0, manager_->GetAccumulatedStars());
    UpdateProgress(_currentPlayerStars, manager_->GetTotalStarsRequired());
}

void SongRaceProgressBanner::UpdateProgress(int playerStars, int goalStars) {
    const float part =
        goalStars < 1 ? 0 : std::clamp(static_cast<float>(playerStars) / static_cast<float>(goalStars), 0.0f, 1.0f);
    _playerStarText->SetNumber(playerStars);
    _goalStarText->SetNumber(goalStars);
    slide_.Kill();
    slide_ = engine::TweenOf<float>(
                 *this, [this] { return _progressSlider->Value(); },
                 [this](const float& value) {
                     _progressSlider->Set(value);
                     if (_handle) _handle->SetAnchors({value, 0.5f}, {value, 0.5f});
                 },
                 part, 0.5)
                 .SetEase(engine::Ease::InSine);
}

void SongRaceProgressBanner::OnClickButtonCard() {
    if (service_) service_->OpenRace(SongRacePopupData::kFromProgress);
}

}  // namespace game
