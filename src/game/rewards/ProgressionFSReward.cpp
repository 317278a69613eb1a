#include "game/rewards/ProgressionFSReward.h"

#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/songs/SongCardList.h"
#include "game/rewards/songs/SongRewardManager.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

constexpr const char* kChestNames[] = {"Open", "Chest2", "Chest3", "Chest4"};

// As much of the configured ladder as has both a count and a prize, and a chest to show.
FSProgressionModel Ladder() {
    FSProgressionModel ladder = ConfigManager::Instance().GameConfigsFrb().fs_progression;
    ladder.fs.resize(std::min({ladder.fs.size(), ladder.songAmount.size(), std::size(kChestNames)}));
    return ladder;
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
    if (Ladder().fs.empty()) AdHelper::StartCoroutine_ShowFullAds(placement, {this, &ProgressionFSReward::Complete});
    else Start(CountAndShowAd(rewardable));
}

float ProgressionFSReward::ShowGauge(const Gauge& gauge, int count, int step) const {
    const int goal = std::max(At(Ladder().fs, step), 1);
    gauge.text->SetText(fmt::format("{}/{}", count, goal));
    gauge.chest->sprite = chestImages[std::min(static_cast<std::size_t>(step), chestImages.size() - 1)];
    gauge.bar->Set(static_cast<float>(count) / static_cast<float>(goal));
    return 1 / static_cast<float>(goal);
}

engine::Routine ProgressionFSReward::CountAndShowAd(bool rewardable) {
    const std::vector<int> fs = Ladder().fs;
    SongRewardManager::CountAd(fs);
    const int count = SongRewardManager::CurrentProgressionRwCount();
    const auto justReached = std::ranges::find(fs, count);
    const int step =
        justReached != fs.end() ? static_cast<int>(justReached - fs.begin()) : SongRewardManager::NextStep(fs);
    cvsRewardSong->SetActive(true);
    state->SetState("progress");
    const float oneAd = ShowGauge(center, std::max(count - 1, 0), step);
    co_await engine::Seconds(0.75);
    AudioEffectManager::Instance().PlayFSProgressionSound();
    center.bar->SlideTo(center.bar->Value() + oneAd, 0.5);
    co_await engine::Seconds(0.5);
    ShowGauge(center, count, step);
    co_await engine::Seconds(0.5);
    co_await AdHelper::ShowFSAdsForReward({}, placement_);
    co_await engine::Seconds(1);
    if (rewardable) co_await OpenOwedChest();
    else Complete();
}

engine::Routine ProgressionFSReward::OpenOwedChest() {
    const std::vector<int> fs = Ladder().fs;
    const int step = SongRewardManager::IsOweFSIdx();
    if (step < 0 || step >= std::ssize(fs)) co_return Complete();
    cvsRewardSong->SetActive(true);
    state->SetState("chest");
    AnalyticsHelper::LogScreenView("fs_reward");
    chestAnimator->speed = 0;
    chestAnimator->PlayFrom(kChestNames[step], 0.25f);
    co_await engine::Seconds(0.75);
    chestAnimator->speed = 0.75f;
    AudioEffectManager::Instance().PlayChestSoundEffect(std::min(step, 2));
    co_await engine::Seconds(1);
    state->SetState("songs");
    engine::FadeTo(*songListCanvasGroup, 1, 1).From(0);
    GiveSongs(step);
    SongRewardManager::MarkOwedChestOpened(fs);  // only now that its songs are saved
    MessageBus::Announce({MessageBusType::ISAdHasReward, {}});
    MessageBus::Announce({MessageBusType::UserDataChanged, {}});
    const int count = SongRewardManager::CurrentProgressionRwCount();
    ShowGauge(bottom, count == fs.back() ? 0 : count, SongRewardManager::NextStep(fs));
}

void ProgressionFSReward::GiveSongs(int step) {
    const FSProgressionModel ladder = Ladder();
    const SongList songs = SongRewardManager::FindRewardSong(At(ladder.songAmount, step));
    const std::string unlockType = fmt::format("{}fs_{}song", At(ladder.fs, step), At(ladder.songAmount, step));
    std::vector<std::string> names, ids;
    for (const SongPtr& song : songs) {
        RewardSongs::Give(*song, UNLOCK_METHOD::INTERSTITIAL_ADS_REWARD_SONG3, unlockType);
        names.push_back(song->songName);
        ids.push_back(song->IdToString());
    }
    AnalyticsHelper::LogRewardUnlockEvent({{"reward", unlockType},
                                           {"song_name", engine::Join(names, ",")},
                                           {"song_id", engine::Join(ids, ",")},
                                           {"placement", placement_}});
    loopList->Show(songs, {}, unlockType);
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
