/*
 * Shows the offer to come back after a lost round, lets its time run down and turns the player's
 * choice into one answer. A signal brings the offer with its callbacks and starts two routines,
 * the countdown and the late replay button. Clicks and routines act only while state_ is
 * CountDown, and the first choice moves it on, which shuts out the rest. Coins are paid here and
 * lead straight to Revive, whereas a video is left to the offer's callback. The ReviveSignal that
 * follows a revive closes the screen.
 */
#include "game/session/losing/ReviveScreenUI.h"

#include "engine/draw/Camera.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/signals/SignalBus.h"
#include "game/sdk/playback/Session.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/session/losing/ButtonReplay.h"
#include "game/session/losing/InGameReplay.h"
#include "game/session/losing/ReviveProcesses.h"
#include "game/session/losing/ReviveWithCoins.h"

namespace game {
namespace {

constexpr double kIntro = 0.35, kPaying = 0.4, kUntilReplay = 1.2;  // seconds
constexpr float kMoonTop = 745, kMoonGone = -380;                   // over the horizon

const ConfigSongDataItem& Song() { return GamePlayCore::Instance().Song(); }

}  // namespace

void ReviveScreenUI::OnCreated() {
    // Hidden before the bus is tested, so without a bus the screen simply stays away.
    content->Owner().SetActive(false);
    if (!signalBus_) return;
    signalBus_->Subscribe<ShowReviveAdsPopupSignal>({this, &ReviveScreenUI::OnShowReviveAdsPopup});
    signalBus_->Subscribe<ReviveSignal>({this, &ReviveScreenUI::OnReviveSuccessful});
}

void ReviveScreenUI::OnShowReviveAdsPopup(const ShowReviveAdsPopupSignal& signal) {
    SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::revive;
    offer_ = signal;
    state_ = ReviveScreenState::CountDown;
    // The lower bound keeps countdown_ above zero, since ShowTimeLeft divides by it.
    reviveTime_ = countdown_ = std::max(0.1f, ConfigManager::Instance().GameConfigsFrb().countdownTimeContinue);
    // Decided once for this offer: the tap on the tile later follows this value and does not look
    // at the balance again.
    withCoins_ = ReviveWithCoins::HasSufficientCoins();
    const bool isFree = GamePlayCore::Instance().IsFreeReviveSongRace;
    video->SetActive(!withCoins_ && !isFree);
    coins->SetActive(withCoins_);
    if (withCoins_) price->SetNumber(ReviveWithCoins::CalculateRevivePrice());
    Show(true);
    PlaceTile();
    ShowTimeLeft();
    // Both routines test state_, so it has to be CountDown before they start.
    Start(CountDown());
    Start(OfferReplay());
}

void ReviveScreenUI::Show(bool on) const {
    content->Owner().SetActive(on);
    for (const auto& object : hidden) {
        // Closing switches on whatever is listed in `hidden`, whether or not it was on before, so
        // the list is for things that belong on screen during play.
        if (object) object->SetActive(!on);
    }
}

// On the perfect line, over the tile that is due.
void ReviveScreenUI::PlaceTile() const {
    const GamePlayCore& core = GamePlayCore::Instance();
    const engine::Canvas& canvas = *engine::Canvas::Of(Owner());
    // When no tile is left to hit, the missed one gives the column.
    const engine::Ref<TileBase>& due = offer_.LowestTile ? offer_.LowestTile : offer_.TileFail;
    const engine::Vec3 line = core.perfectLine->Position();
    const engine::Vec3 at = core.cam->WorldToScreen({due->Position().x, line.y, line.z});
    const engine::Vec3 place = canvas.ToWorld({at.x, at.y});
    // Keeps the tile's own depth; only its place across the screen is taken from the projection.
    tile->Owner().SetPosition({place.x, place.y, tile->Owner().Position().z});
}

engine::Routine ReviveScreenUI::CountDown() {
    // The tween's functions hold their own reference to the group and so do not depend on this
    // screen.
    const engine::Ref<engine::CanvasGroup> group = content;
    engine::TweenOf<float>(
        *group, [group] { return group->alpha; }, [group](const float& alpha) { group->alpha = alpha; }, 1, kIntro)
        .From(0);
    // The time does not run during the fade, but taps already count, hence the test of the state
    // after the wait.
    co_await engine::Seconds(kIntro);
    if (state_ != ReviveScreenState::CountDown) co_return;
    AudioEffectManager::Instance().PlayReviveCountDownSound();
    while (state_ == ReviveScreenState::CountDown && reviveTime_ > 0) {
        co_await engine::NextFrame();
        if (state_ != ReviveScreenState::CountDown) co_return;
        reviveTime_ -= engine::TheClock().delta;
        ShowTimeLeft();
    }
    // Running out of time is the same as leaving.
    OnLeaveClick();
}

void ReviveScreenUI::ShowTimeLeft() const {
    // A tap on the background can push the time below zero, so both the share and the seconds are
    // limited.
    const float left = std::clamp(reviveTime_ / countdown_, 0.0f, 1.0f);
    timeLeft->SetFillAmount(left);
    seconds->SetNumber(static_cast<int>(std::ceil(std::max(0.0f, reviveTime_))));
    // Squared, so the moon sinks slowly at first. With 2.5 of 5 seconds left, sunk is 0.25 and the
    // moon stands at 745 - 1125 * 0.25 = 463.75, while the label shows 3.
    const float sunk = (1 - left) * (1 - left);
    moon->SetAnchoredPosition({0, kMoonTop + (kMoonGone - kMoonTop) * sunk});
}

// Ends the countdown without a handle to its routine, which sees the new state after its next wait
// and returns.
void ReviveScreenUI::StopCountdown(ReviveScreenState next) {
    state_ = next;
    AudioEffectManager::Instance().StopReviveCountDownSound();
}

// --- the answer

void ReviveScreenUI::OnTileClick() {
    if (state_ != ReviveScreenState::CountDown) return;
    StopCountdown(ReviveScreenState::WaitRewardAds);
    if (withCoins_) return static_cast<void>(Start(ReviveByCoins()));
    AnalyticsHelper::LogSongFailOptionClick(Song(), "revive", "normal");
    offer_.OnReviveAdsTrigger();
}

// Takes time away but does not close the offer itself; the countdown notices with its next frame,
// or after the fade.
void ReviveScreenUI::OnBackgroundClick() {
    if (state_ != ReviveScreenState::CountDown) return;
    reviveTime_ -= ConfigManager::Instance().GameConfigsFrb().reduceTimeContinue;
}

engine::Routine ReviveScreenUI::OfferReplay() {
    replay->Owner().SetActive(false);
    // An empty list means no replay. The explicit test is needed because all_of is true for an
    // empty range.
    const bool mayReplay = !replayConditions_.empty() &&
                           std::ranges::all_of(replayConditions_, [](const auto* one) { return one->CanShowReplay(); });
    if (!mayReplay) co_return;
    co_await engine::Seconds(kUntilReplay);
    if (state_ == ReviveScreenState::CountDown) replay->Owner().SetActive(true);
}

void ReviveScreenUI::OnReplayClick() {
    if (state_ != ReviveScreenState::CountDown) return;
    // Leaving CountDown first keeps the countdown from also reporting a refusal.
    StopCountdown(ReviveScreenState::Idle);
    replay->OnReplayButtonClicked();
    Show(false);
}

// Serves both the leave button and the end of the countdown; the state test lets just one of them
// through.
void ReviveScreenUI::OnLeaveClick() {
    if (state_ != ReviveScreenState::CountDown) return;
    StopCountdown(ReviveScreenState::Idle);
    AnalyticsHelper::LogSongFailOptionClick(Song(), "result_screen", "normal");
    Show(false);
    offer_.OnTimeOutRevive();
}

engine::Routine ReviveScreenUI::ReviveByCoins() {
    // Read before Revive raises it, so both events below carry the count from before this revive.
    const int count = GamePlayCore::Instance().SceneController()->session->numContinue;
    const bool isPaid = ReviveWithCoins::Pay();
    AnalyticsHelper::LogEventSongReviveClick(Song(), count, isPaid, "normal", "coin");
    if (!isPaid) {
        // A payment that fails is answered like a refusal.
        offer_.OnTimeOutRevive();
        co_return;
    }
    engine::PunchScale(*coins, engine::Vec3(0.3f), kPaying, 2);
    co_await engine::Seconds(kPaying);
    AnalyticsHelper::LogEventSongRevive(Song(), count, "normal", "coin");
    // Skips the offer's callbacks, as no video is involved. Without a rewind the play waits for a
    // tap, and the signal fired in there brings control back to OnReviveSuccessful.
    Revive(signalBus_, false);
}

// Reacts to a ReviveSignal from elsewhere too, such as a free revive in the tutorial, when there
// may be no offer on screen.
void ReviveScreenUI::OnReviveSuccessful(const ReviveSignal&) {
    StopCountdown(ReviveScreenState::Idle);
    Show(false);
    SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::gameplay;
}

}  // namespace game
