/*
 * Runs the race screen from opening to result. OnSet takes over the data, and OnAfterShow starts
 * routines that run side by side: one reveals the tracks, one plays the music, and one counts down
 * or, for a race that is over, plays the end. When the countdown runs out, TransitionToEndFlow
 * sets race_.OpenFrom to kFromEnd, and from then on IsEnd() changes what the main button and
 * closing do. Every way to the result passes through OpenResult, which lets only the first one
 * through. Without a manager in the data, none of these routines is started.
 */
#include "game/liveops/songrace/screens/SongRaceFakeUI.h"

#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/MusicSetting.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/songrace/SongRaceModel.h"
#include "game/liveops/songrace/SongRaceService.h"
#include "game/liveops/songrace/SongRaceSignals.h"
#include "game/liveops/songrace/SongRaceUtil.h"
#include "game/liveops/songrace/field/FakeRaceTrack.h"
#include "game/liveops/songrace/field/RaceClock.h"
#include "game/liveops/songrace/field/RaceField.h"
#include "game/liveops/songrace/screens/SongRaceRankRewardChest.h"
#include "game/liveops/songrace/screens/SongRaceTopRewardStrip.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using namespace engine;

void SongRaceFakeUI::OnCreated() {
    SVView::OnCreated();
    _infoButton->clicked += {this, &SongRaceFakeUI::ShowTutPopup};
    _mainButton->clicked += {this, &SongRaceFakeUI::OnMainButtonClick};
}

// ---------------------------------------------------------------- opening and closing
void SongRaceFakeUI::OnSet(const Any& data) {
    race_ = data.Or(SongRacePopupData());
    if (!race_.SongRaceManager) return;
    analytics_ = SongRaceAnalytics(race_.SongRaceManager);
    // Hidden until ShowRankAnimation has filled the tracks; ShowEnd takes the full alpha as the
    // sign that they can be seen.
    _rankCanvasGroup->alpha = 0;
    ShowPrizes();
    for (const auto& chest : _rankRewardChests) chest->Owner().SetActive(false);
    _goalProgressText->SetNumber(race_.SongRaceManager->GetTotalStarsRequired());
    UpdateMainButton();
}

// Runs in OnSet, so that the strip and the chests have prizes from the start, and again once the
// avatars are counted, as the payable prizes may differ then.
void SongRaceFakeUI::ShowPrizes() {
    const auto prizeOf = [this](int rank) {
        return SongRaceModel::Payable(race_.SongRaceService->GetRewardConfigByRank(rank));
    };
    _topRewardStrip->SetRewards(prizeOf(1), prizeOf(2), prizeOf(3));
    for (const auto& chest : _rankRewardChests) chest->SetReward(prizeOf(chest->TargetRank()));
}

void SongRaceFakeUI::OnAfterShow() {
    SVView::OnAfterShow();
    if (!race_.SongRaceManager) return;
    analytics_.LogRaceRankingPuShow(race_.OpenFrom);
    if (race_.OpenFrom == SongRacePopupData::kFromBanner) {
        for (const auto& track : _fakeRaceTrackArray) track->ResetUI();
        Start(QueueTutorialPopupAfterDelay());
    }
    Start(ShowRankAnimation());
    Start(PlayMusic());
    Start(IsEnd() ? ShowEnd() : UpdateTimer());
}

void SongRaceFakeUI::OnClose() {
    // After the end, the first attempt to close opens the result instead. LeadToResult calls
    // OnClose again later, and by then isResultOpened_ is true, so the screen does close.
    if (IsEnd() && !isResultOpened_) return OpenResult();
    SVView::OnClose();
}

// When another screen closes this one before the prize was claimed, the end of the race will be shown again.
void SongRaceFakeUI::OnBeforeHide() {
    SVView::OnBeforeHide();
    if (race_.SongRaceService && !race_.SongRaceService->Model().IsRewardClaimed())
        race_.SongRaceManager->SetEndFlowProcessing(false);
}

void SongRaceFakeUI::OnDisabled() {
    if (!_bgMusic) return;
    AudioEffectManager::Instance().StopSound(_bgMusic);
}

Routine SongRaceFakeUI::PlayMusic() {
    constexpr float kLoud = 1.5f;
    if (!_bgMusic) co_return;
    AudioEffectManager& sound = AudioEffectManager::Instance();
    sound.HoldMusic(*this);
    for (int frame = 0; frame < 2; ++frame) co_await NextFrame();
    sound.PlaySound(_openSound, kLoud);
    co_await Seconds(0.5);
    // Asked only after the waits, so a setting changed in the meantime counts.
    if (WantsMusic()) sound.PlaySound(_bgMusic, kLoud, true);
}

SongRacePopupData SongRaceFakeUI::DataFor(const char* from) const {
    return {race_.SongRaceService, race_.SongRaceManager, race_.SignalBus, from};
}

// The rules come by themselves when a player enters from an invitation, and with the info button.
Routine SongRaceFakeUI::QueueTutorialPopupAfterDelay() {
    constexpr double kLookAround = 3.5;  // seconds
    co_await Seconds(kLookAround);
    // Checked after the wait, because the screen may be closing by now, or the race may have ended
    // and the result be on its way.
    if (!isClosing && !IsEnd()) ShowTutPopup();
}

void SongRaceFakeUI::ShowTutPopup() {
    SV_Root::Instance().LoadOverlay(PopupID::SongRaceTutorialPopup, DataFor(SongRacePopupData::kFromRanking));
}

// ---------------------------------------------------------------- the race
Routine SongRaceFakeUI::ShowRankAnimation() {
    // The count starts before the delay, so the two waits overlap: with a delay of 1 second and a
    // count that takes 3, the tracks appear after about 3 seconds, not 4.
    const Task<int> avatars = SongRaceModel::CountAvatars();
    co_await Seconds(_delayShowRankAnimation);
    co_await Until([&] { return avatars.Done(); });
    ShowPrizes();  // it is certain now how many faces are left
    UpdateFakeRaceTrack();
    FadeTo(*_rankCanvasGroup, 1, 0.5);
}

void SongRaceFakeUI::UpdateFakeRaceTrack() {
    // The number of tracks sets the number of racers, so that Lane can serve as an index into the
    // array.
    const auto lanes = static_cast<int>(_fakeRaceTrackArray.size());
    const ISongRaceManager& race = *race_.SongRaceManager;
    for (const SongRaceRacer& racer : TheRaceField().Racers(race, lanes, static_cast<int>(_fakeUserSprites.size()),
                                                            SongRaceModel::GetTotalAvatarCount())) {
        FakeRaceTrack& track = *_fakeRaceTrackArray[static_cast<std::size_t>(racer.Lane)];
        if (racer.IsPlayer) playerTrack_ = track;
        track.Show(racer, race.GetTotalStarsRequired(),
                   racer.IsPlayer ? _userSprite : _fakeUserSprites.at(static_cast<std::size_t>(racer.Craft)));
    }
    // Chests look up their lane by TrackRank(), so this comes after the loop over the tracks.
    RepositionRewardChests();
    UpdateGoalProgress();
    UpdateMainButton();
}

// Puts each chest over the lane of its rank. A rank that nobody holds yet has no chest.
void SongRaceFakeUI::RepositionRewardChests() {
    const auto lanes = static_cast<int>(_fakeRaceTrackArray.size());
    for (const auto& chest : _rankRewardChests) {
        const auto lane = std::ranges::find(_fakeRaceTrackArray, chest->TargetRank(),
                                            [](const auto& track) { return track->TrackRank(); });
        chest->Owner().SetActive(lane != _fakeRaceTrackArray.end());
        if (lane == _fakeRaceTrackArray.end()) continue;
        chest->MoveToLane((*lane)->Owner(), static_cast<int>(lane - _fakeRaceTrackArray.begin()), lanes);
    }
}

void SongRaceFakeUI::UpdateGoalProgress() {
    const int stars = race_.SongRaceManager->GetAccumulatedStars();
    const int goal = race_.SongRaceManager->GetTotalStarsRequired();
    // Stops a slide still under way, which would pull the bar towards the old value.
    TheTweens().Kill(*_goalProgressFill);
    // 30 stars of 40 give 0.75; 50 of 40 give 1.25, which is cut to 1 below. A goal of 0 shows an
    // empty bar, as it cannot be divided by.
    const float part = goal < 1 ? 0 : static_cast<float>(stars) / static_cast<float>(goal);
    _goalProgressFill->SlideTo(std::min(part, 1.0f), 0.5).SetEase(Ease::OutCubic);
}

Routine SongRaceFakeUI::UpdateTimer() {
    while (race_.SongRaceManager->IsEventStarted()) {
        _timerText->text = RaceClock(race_.SongRaceManager->GetRemainingEventTime());
        co_await NextFrame();
    }
    _timerText->text = RaceClock({});
    // A screen already on its way out leaves here, before the signal and the end flow.
    if (isClosing) co_return;
    race_.SignalBus->Fire(SongRaceCheckLooseWinSignal{});
    TransitionToEndFlow();
}

void SongRaceFakeUI::UpdateMainButton() {
    _mainButtonText->text = LocalizationData::Get(!IsEnd()                 ? "race.start"
                                                  : TheSongRace().HasWon() ? "race.get_reward"
                                                                           : "race.end");
}

void SongRaceFakeUI::OnMainButtonClick() {
    if (IsEnd()) return OpenResult();
    OnClose();
    analytics_.LogRaceRankingPupStart(race_.OpenFrom);
}

// ---------------------------------------------------------------- its end
void SongRaceFakeUI::TransitionToEndFlow() {
    race_.OpenFrom = SongRacePopupData::kFromEnd;
    int& rank = TheSongRace().EndRank;
    // Fixes the final rank from the stars held now, unless one is already stored. LeadToResult
    // hands the same value to the result.
    if (rank < 1) rank = race_.SongRaceManager->GetPlayerRank(race_.SongRaceManager->GetAccumulatedStars());
    UpdateMainButton();
    // With no player track yet, ShowRankAnimation is still waiting and will draw the tracks
    // itself.
    if (playerTrack_) UpdateFakeRaceTrack();
    Start(ShowEnd());
}

Routine SongRaceFakeUI::ShowEnd() {
    constexpr double kCraftsFly = 2;  // seconds
    // The timer may run out before the tracks are filled and faded in, so the end waits for both.
    co_await Until([this] { return playerTrack_ && _rankCanvasGroup->alpha >= 1; });
    co_await Seconds(kCraftsFly);
    const bool hasWon = TheSongRace().HasWon();
    for (const auto& chest : _rankRewardChests) chest->Owner().SetActive(false);  // the glowing case is for claiming
    for (const auto& track : _fakeRaceTrackArray) track->PlayEndEffect(track == playerTrack_, hasWon);
    co_await Seconds(hasWon ? 2 : 1);
    OpenResult();
}

void SongRaceFakeUI::OpenResult() {
    // The button, closing and ShowEnd can all arrive here; exchange returns the old flag, so
    // StartStep runs for the first one only.
    if (!isClosing && !std::exchange(isResultOpened_, true)) StartStep(LeadToResult());
}

// Opens the result, and closes this screen below it.
Routine SongRaceFakeUI::LeadToResult() {
    co_await SongRaceModel::CountAvatars();  // one may be the prize
    SongRacePopupData result = DataFor(SongRacePopupData::kFromEnd);
    result.PlayerRank = TheSongRace().EndRank;
    SV_Root::Instance().LoadPopup(PopupID::SongRaceResultPopup, result, false);
    co_await Seconds(1);
    OnClose();
}

}  // namespace game
