/*
 * Runs the popup from opening to closing. OnSet starts the routine Process, which counts the ad
 * and then either arms the chest or, if enabled, continues by itself after a delay. A claim
 * replaces that routine with OnRewardClaimed. The popup ends through ClosePopup or OnDisabled, and
 * isOpen_ lets only the first of them clear the shared isShowing flag and raise the closed event.
 */
#include "game/ads/progress/FSProgressionPopup.h"

#include "game/ads/progress/AdMilestone.h"
#include "game/ads/progress/InterstitialAdsRewardChest.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/result/ResultSceneController.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

engine::PerRun<bool> isShowing;

engine::PerRun<engine::Event<>> closed;

// Can go out more than once in an opening: without a result screen OnSet sends it at once, and
// ClosePopup(true) sends it again.
void AnnounceDone() { MessageBus::Announce({MessageBusType::DoneRewardInterAds, {}}); }

}  // namespace

bool FSProgressionPopup::IsCurrentlyShowing() { return *isShowing; }

engine::Event<>& FSProgressionPopup::OnClosed() { return *closed; }

void FSProgressionPopup::OnSet(const engine::Any& given) {
    *isShowing = isOpen_ = true;
    // Kept because Process overwrites the type with "is_reward"; OnContinueButtonClicked puts it
    // back.
    cachedSongPlayType_ = GlobalService::Instance().CurrentSongPlayType;
    resultScene_ = given.Find<ResultSceneController>();
    if (!resultScene_) AnnounceDone();
    _visualState->SetState(REWARD_IN_PROGRESS_VISUAL_STATE);
    progress_.Begin();
    ShowMarks(AdSongProgress::Data().CurrentWatched, AdSongProgress::Data().CurrentWatched);
    processing_ = StartStep(Process());
}

void FSProgressionPopup::OnFirstFrame() {
    SVView::OnFirstFrame();
    if (!GlobalService::Instance().cacheIsTutorialDone) AnnounceDone();
}

void FSProgressionPopup::ShowMarks(int watched, int watchedBefore) const {
    for (int i = 0; const auto& mark : _adMilestones) {
        mark->MarkAsComplete(i < watched, i < watchedBefore);
        ++i;
    }
}

engine::Routine FSProgressionPopup::Process() {
    if (!resultScene_) co_await engine::Seconds(0.5);
    else co_await engine::NextFrame();  // by the next frame the popup is on the screen
    // Without a song the popup closes before CountAd is reached.
    if (!progress_.song) co_return ClosePopup(true);
    progress_.CountAd();
    GlobalService::Instance().CurrentSongPlayType = "is_reward";
    // Only the newest mark gets true for now and false for before: with 3 watched, marks 0 and 1
    // get (true, true), mark 2 gets (true, false) and the rest (false, false).
    ShowMarks(AdSongProgress::Data().CurrentWatched, AdSongProgress::Data().CurrentWatched - 1);
    if (progress_.IsFull()) {
        _visualState->SetState(REWARD_AVAILABLE_VISUAL_STATE);
        co_await _rewardChest->Setup(progress_.song, {*this, [this] { processing_ = StartStep(OnRewardClaimed()); }});
    } else if (_enableAutoContinue) {
        co_await engine::Seconds(_autoContinueDelay);
        OnContinueButtonClicked();
    }
}

engine::Routine FSProgressionPopup::OnRewardClaimed() {
    progress_.Claim();
    if (resultScene_) resultScene_->HideAdIconInNext(progress_.song);
    co_await engine::Seconds(_closeDelayAfterClaim);
    ClosePopup(true);
}

void FSProgressionPopup::OnKeyBack() {
    // Closing the popup opens the chest: the song is not lost.
    if (_visualState->State() == REWARD_AVAILABLE_VISUAL_STATE) _rewardChest->Advance();
    else OnContinueButtonClicked();
}

void FSProgressionPopup::OnContinueButtonClicked() {
    // The button, the back key and the timer in Process all lead here; once the popup is closed,
    // nothing is logged again.
    if (!isOpen_) return;
    GlobalService::Instance().CurrentSongPlayType = cachedSongPlayType_;
    GlobalService::Instance().isInRewardScreen = false;
    AnalyticsHelper::LogRewardSongClose();
    ClosePopup(true);
}

void FSProgressionPopup::ClosePopup(bool announceEvent) {
    if (!std::exchange(isOpen_, false)) return;
    *isShowing = false;
    if (announceEvent) AnnounceDone();
    OnClose();
    OnClosed()();
    // Comes last because ClosePopup may be running inside this very routine, called from Process
    // or OnRewardClaimed.
    processing_.End();
}

void FSProgressionPopup::OnDisabled() {
    processing_.End();
    if (_rewardChest) _rewardChest->Reset();
    resultScene_ = nullptr;
    // Still true only if the popup was disabled without ClosePopup. Listeners then get the closed
    // event, but DoneRewardInterAds is not announced.
    if (!std::exchange(isOpen_, false)) return;
    *isShowing = false;
    OnClosed()();
}

}  // namespace game
