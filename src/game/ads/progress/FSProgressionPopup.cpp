#include "game/ads/progress/FSProgressionPopup.h"

#include "engine/input/Input.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/animators/Animator.h"
#include "engine/particles/Particles.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/result/ResultSceneController.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/songs/RewardPopupModel.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

engine::PerRun<bool> isShowing;
engine::PerRun<engine::Event<>> closed;

void AnnounceDone() { MessageBus::Announce({MessageBusType::DoneRewardInterAds, {}}); }

}  // namespace

// The mark of one ad on the way to the chest.
class AdMilestone : public engine::Component {
public:
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Entity> checkmark;

    void MarkAsComplete(bool isCompleted, bool alreadyCompletedBefore) {
        ticking_.Kill();
        const bool isOld = isCompleted && alreadyCompletedBefore;
        icon->SetAlpha(isOld ? 0.5f : 1);
        checkmark->SetActive(isOld);
        checkmark->SetLocalScale(engine::Vec3(1));
        if (!isCompleted || isOld) return;
        engine::Sequence ticking;
        ticking.Wait(0.5).Call({*this, [this] { checkmark->SetActive(true); }});
        ticking.Append(engine::FadeTo(*icon, 0.5f, 0.5).SetEase(engine::Ease::OutSine));
        ticking.Join(engine::ScaleTo(*checkmark, 1, 0.5).From(engine::Vec3(5)).SetEase(engine::Ease::OutBack, 2));
        ticking_ = ticking.SetUnscaled().SetTarget(*this);
    }
    DESCRIBED(AdMilestone, icon, checkmark)

private:
    engine::Tween ticking_;
};

// The chest: a touch anywhere opens it, a second one skips the opening.
class InterstitialAdsRewardChest : public engine::Component, public engine::IPointerDown {
public:
    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::Particles> tapEffect;
    engine::Ref<engine::Clip> ChestTapSound, ChestOpenSound;

    engine::Routine Setup(SongPtr song, engine::Delegate<void()> onRewardClaimed) {
        song_ = std::move(song);
        onRewardClaimed_ = std::move(onRewardClaimed);
        animator->PlayFrom("Chest_Idle", 0);
        co_await engine::Seconds(0.1);
        animator->SetTrigger("Ready");
        phase_ = Phase::Closed;
    }
    void Reset() {
        for (const char* trigger : {"Ready", "Click", "Skip"}) animator->ResetTrigger(trigger);
        phase_ = Phase::Away;
    }
    void Advance() {
        if (phase_ != Phase::Closed && phase_ != Phase::Opening) return;
        animator->SetTrigger(phase_ == Phase::Closed ? "Click" : "Skip");
        phase_ = phase_ == Phase::Closed ? Phase::Opening : Phase::Skipped;
    }
    void AnimatorEvent_OnRewardsDistributed() {
        const auto claim = std::exchange(onRewardClaimed_, nullptr);
        if (!claim) return;
        claim();
        AudioEffectManager::Instance().PlaySound(ChestOpenSound);
        RewardPopupModel model;
        model.Rewards.push(RewardModel::OfSong(song_));
        model.ClaimAction = [song = song_] { RewardSongs::Play(song, "reward_chest"); };
        SV_Root::Instance().LoadOverlay(PopupID::GlobalRewardPopup, std::move(model));
    }
    DESCRIBED(InterstitialAdsRewardChest, animator, tapEffect, ChestTapSound, ChestOpenSound,
              AnimatorEvent_OnRewardsDistributed)

private:
    enum class Phase { Away, Closed, Opening, Skipped };

    void OnFrame() override {
        const auto& touches = engine::TheInput().Touches();
        if (!touches.empty() && touches.front().phase == engine::TouchPhase::Began) Advance();
    }
    void OnPointerDown(const engine::PointerEvent& event) override {
        tapEffect->Owner().SetLocalPosition(
            {engine::Canvas::PointOn(*tapEffect->Owner().Parent(), event.press.screen), 0});
        tapEffect->Owner().SetActive(true);
        tapEffect->Play();
        AudioEffectManager::Instance().PlaySound(ChestTapSound);
    }

    SongPtr song_;
    engine::Delegate<void()> onRewardClaimed_;
    Phase phase_ = Phase::Away;
};

bool FSProgressionPopup::IsCurrentlyShowing() { return *isShowing; }
engine::Event<>& FSProgressionPopup::OnClosed() { return *closed; }

void FSProgressionPopup::OnSet(const engine::Any& given) {
    *isShowing = isOpen_ = true;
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
    else co_await engine::NextFrame();  // it is on the screen then
    if (!progress_.song) co_return ClosePopup(true);
    progress_.CountAd();
    GlobalService::Instance().CurrentSongPlayType = "is_reward";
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
    if (_visualState->State() == REWARD_AVAILABLE_VISUAL_STATE) _rewardChest->Advance();  // the song is not given up
    else OnContinueButtonClicked();
}

void FSProgressionPopup::OnContinueButtonClicked() {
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
    processing_.End();
}

void FSProgressionPopup::OnDisabled() {
    processing_.End();
    if (_rewardChest) _rewardChest->Reset();
    resultScene_ = nullptr;
    if (!std::exchange(isOpen_, false)) return;
    *isShowing = false;
    OnClosed()();
}

}  // namespace game
