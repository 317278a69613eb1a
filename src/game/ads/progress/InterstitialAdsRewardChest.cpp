/*
 * Keeps the chest's animation, touches and reward in step. Setup arms the chest, and each Advance
 * then moves it one phase on, from a touch or from a caller. The reward does not depend on the
 * phase: it is handed out when the animation reports AnimatorEvent_OnRewardsDistributed.
 */
#include "game/ads/progress/InterstitialAdsRewardChest.h"

#include "engine/input/Input.h"
#include "engine/motion/animators/Animator.h"
#include "engine/particles/Particles.h"
#include "engine/ui/Canvas.h"
#include "game/audio/AudioEffectManager.h"
#include "game/player/GlobalService.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/songs/RewardPopupModel.h"
#include "game/ui/views/SV_Root.h"

namespace game {

engine::Routine InterstitialAdsRewardChest::Setup(SongPtr song, engine::Delegate<void()> onRewardClaimed) {
    song_ = std::move(song);
    onRewardClaimed_ = std::move(onRewardClaimed);
    animator->PlayFrom("Chest_Idle", 0);
    co_await engine::Seconds(0.1);
    animator->SetTrigger("Ready");
    // Set only after the wait and the trigger, so touches during the first 0.1 seconds are
    // ignored.
    phase_ = Phase::Closed;
}

void InterstitialAdsRewardChest::Reset() {
    for (const char* trigger : {"Ready", "Click", "Skip"}) animator->ResetTrigger(trigger);
    phase_ = Phase::Away;
}

void InterstitialAdsRewardChest::Advance() {
    if (phase_ != Phase::Closed && phase_ != Phase::Opening) return;
    // The trigger is chosen from the old phase, so this must come before the change below. The
    // first call sends "Click", the second "Skip", and a third returns above.
    animator->SetTrigger(phase_ == Phase::Closed ? "Click" : "Skip");
    phase_ = phase_ == Phase::Closed ? Phase::Opening : Phase::Skipped;
}

void InterstitialAdsRewardChest::AnimatorEvent_OnRewardsDistributed() {
    // Emptied before it is called, so a repeated animation event gives no second reward.
    const auto claim = std::exchange(onRewardClaimed_, nullptr);
    if (!claim) return;
    claim();
    AudioEffectManager::Instance().PlaySound(ChestOpenSound);
    RewardPopupModel model;
    model.Rewards.push(RewardModel::OfSong(song_));
    // Captures its own copy of the pointer, so a later Setup with another song does not change
    // what is played.
    model.ClaimAction = [song = song_] { RewardSongs::Play(song, "reward_chest"); };
    SV_Root::Instance().LoadOverlay(PopupID::GlobalRewardPopup, std::move(model));
}

void InterstitialAdsRewardChest::OnFrame() {
    const auto& touches = engine::TheInput().Touches();
    // Only the start of the front touch counts; holding or moving it does not advance the chest.
    if (!touches.empty() && touches.front().phase == engine::TouchPhase::Began) Advance();
}

// Gives feedback only. The phase is moved by OnFrame, which also sees touches that do not land on
// this component.
void InterstitialAdsRewardChest::OnPointerDown(const engine::PointerEvent& event) {
    tapEffect->Owner().SetLocalPosition({engine::Canvas::PointOn(*tapEffect->Owner().Parent(), event.press.screen), 0});
    tapEffect->Owner().SetActive(true);
    tapEffect->Play();
    AudioEffectManager::Instance().PlaySound(ChestTapSound);
}

}  // namespace game
