#include "game/rewards/ProgressionFSReward.h"

#include <fmt/format.h>

#include "engine/motion/animators/Animator.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/rewards/songs/SongCardList.h"
#include "game/rewards/songs/SongRewardManager.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

constexpr const char* kChestNames[] = {"Open", "Chest2", "Chest3", "Chest4"};
constexpr int kLastChest = std::size(kChestNames) - 1;

// Empty also when there is no song left to win.
std::vector<int> Counts() {
    return SongRewardManager::FindRewardSong(1).empty() ? std::vector<int>() : SongRewardManager::Ladder().fs;
}

int At(const std::vector<int>& list, int step) { return list[static_cast<std::size_t>(step)]; }

}  // namespace

void ProgressionFSReward::ShowProgressionFS(bool isProgressionFlow, engine::Delegate<void()> Completed, bool rewardable,
                                            const std::string& screenName, const std::string& placement) {
    EndRoutines();
    completed_ = std::move(Completed);
    placement_ = placement;
    if (!isProgressionFlow) {
        Start(OpenOwedChest());
        return;
    }
    AnalyticsHelper::LogScreenView(screenName);
    if (Counts().empty()) AdHelper::StartCoroutine_ShowFullAds(placement, {this, &ProgressionFSReward::Complete});
    else Start(CountAndShowAd(rewardable));
}

float ProgressionFSReward::ShowGauge(const Gauge& gauge, int count, const std::vector<int>& fs, int step) const {
    const int goal = std::max(At(fs, step), 1);
    gauge.text->SetText(fmt::format("{}/{}", count, goal));
    gauge.chest->sprite = chestImages[std::min(static_cast<std::size_t>(step), chestImages.size() - 1)];
    gauge.bar->Set(static_cast<float>(count) / static_cast<float>(goal));
    return 1 / static_cast<float>(goal);
}

engine::Routine ProgressionFSReward::CountAndShowAd(bool rewardable) {
    const std::vector<int> fs = Counts();
    SongRewardManager::CountAd(fs);
    const int count = SongRewardManager::CurrentProgressionRwCount();
    const auto justReached = std::ranges::find(fs, count);
    const int step =
        justReached != fs.end() ? static_cast<int>(justReached - fs.begin()) : SongRewardManager::NextStep(fs);
    cvsRewardSong->SetActive(true);
    state->SetState("progress");
    const float oneAd = ShowGauge(center, std::max(count - 1, 0), fs, step);
    co_await engine::Seconds(0.75);
    AudioEffectManager::Instance().PlayFSProgressionSound();
    center.bar->SlideTo(center.bar->Value() + oneAd, 0.5);
    co_await engine::Seconds(0.5);
    ShowGauge(center, count, fs, step);
    co_await engine::Seconds(0.5);
    co_await AdHelper::ShowFSAdsForReward({}, placement_);
    co_await engine::Seconds(1);
    if (rewardable) co_await OpenOwedChest();
    else Complete();
}

engine::Routine ProgressionFSReward::OpenOwedChest() {
    const std::vector<int> fs = Counts();
    const int step = SongRewardManager::IsOweFSIdx();
    if (step < 0 || step >= std::ssize(fs)) co_return Complete();
    cvsRewardSong->SetActive(true);
    state->SetState("chest");
    AnalyticsHelper::LogScreenView("fs_reward");
    chestAnimator->speed = 0;
    chestAnimator->PlayFrom(kChestNames[std::min(step, kLastChest)], 0.25f);
    co_await engine::Seconds(0.75);
    chestAnimator->speed = 0.75f;
    AudioEffectManager::Instance().PlayChestSoundEffect(std::min(step, 2));
    co_await engine::Seconds(1);
    state->SetState("songs");
    engine::FadeTo(*songListCanvasGroup, 1, 1).From(0);
    loopList->Show(SongRewardManager::OpenOwedChest(placement_), {}, SongRewardManager::NameOf(step));
    const int count = SongRewardManager::CurrentProgressionRwCount();
    ShowGauge(bottom, count == fs.back() ? 0 : count, fs, SongRewardManager::NextStep(fs));
    bottom.bar->Owner().Parent()->SetActive(!Counts().empty());  // after the last song no chest is next
}

void ProgressionFSReward::OnClaimBtnClicked() {
    MessageBus::Announce({MessageBusType::DoneRewardInterAds, {}});
    Complete();
}

void ProgressionFSReward::Complete() {
    if (cvsRewardSong) cvsRewardSong->SetActive(false);
    if (const auto completed = std::exchange(completed_, nullptr)) completed();
}

}  // namespace game
