#include "game/gameplay/judging/score/StarCrownManager.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/songs/Stars.h"
#include "game/tiles/start/TileStart.h"

namespace game {
namespace {

constexpr std::array kThresholds{0.3336f, 0.6667f, 1.0f};
constexpr float kSmallestStep = 0.01f;
constexpr int kMost = 2 * kStars;  // with the crowns
// The award after each threshold passed; 0: none for this one.
constexpr std::array kAwards{0, 1, 2, 3, 4, 0, 5, 0, 0, 6};

engine::PerRun<engine::Event<int, bool>> starChanged;

// What a player with `star` has after this threshold, counted since the song was set up. The early ones count on from
// where a checkpoint began.
int AwardAfter(int threshold, int star) {
    const auto index = static_cast<std::size_t>(threshold);
    const int award = index < kAwards.size() ? kAwards[index] : 0;
    return award == 0 ? star : std::max(star, award < 5 ? star + 1 : award);
}

}  // namespace

engine::Event<int, bool>& StarCrownManager::onStarChange() { return *starChanged; }

void StarCrownManager::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(core, core.OnReadyToPlay, {this, &StarCrownManager::Setup});  // also of a song begun anew
    Listen(core, core.OnGameStart, {this, &StarCrownManager::ResetStarProgression});
    Listen(core, core.OnEndGame, {this, &StarCrownManager::OnEndGame});
    Listen(TileStart::onStartInCheckPoint(), {this, &StarCrownManager::OnStartFromCheckPoint});
}

void StarCrownManager::OnDisabled() { StopListening(); }

void StarCrownManager::OnFrame() {
    const auto played = PartPlayed();
    if (played && HasAwards()) OnProgressUpdated(*played);
}

bool StarCrownManager::HasAwards() { return !GlobalService::Instance().IsChallengeMode(); }

std::optional<float> StarCrownManager::PartPlayed() {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (!core || !core->isPlaying || core->currentAudioLength <= 0) return {};
    return std::clamp(core->accumulatedDeltaTimeCurrentLoop / core->currentAudioLength, 0.0f, 1.0f);
}

void StarCrownManager::Setup() {
    currentStar = indexTrack_ = 0;
    isWinTold_ = false;
    const ConfigSongDataItem& song = GamePlayCore::Instance().Song();
    hadAllStars_ = PlayerDataService::Instance().GetTotalStarWithSongId(&song) >= kStars;
}

void StarCrownManager::ResetStarProgression(int) {
    previousProgress_ = 0;
    reached_ = {};
}

void StarCrownManager::OnProgressUpdated(float currentProgress) {
    if (currentStar >= kMost) return;
    if (currentProgress < 1 && currentProgress - previousProgress_ < kSmallestStep) return;
    previousProgress_ = currentProgress;
    if (!IsStarProgressReached(currentProgress)) return;
    if (const int next = AwardAfter(++indexTrack_, currentStar); next > currentStar) AddStar(next);
}

// Where nobody reports the progress any more, as in a challenge, no award is to come.
int StarCrownManager::AwardAtRoundEnd(float currentProgress) const {
    if (currentProgress - previousProgress_ > 2 * kSmallestStep) return currentStar;
    int star = currentStar, threshold = indexTrack_;
    for (const bool isReached : reached_) {
        if (!isReached) star = AwardAfter(++threshold, star);
    }
    return std::min(star, kMost);
}

// At most one threshold a report; the next report takes the next.
bool StarCrownManager::IsStarProgressReached(float progress) {
    for (std::size_t i = 0; i < kThresholds.size() && kThresholds[i] <= progress; ++i) {
        if (!std::exchange(reached_[i], true)) return true;
    }
    return false;
}

void StarCrownManager::AddStar(int star) {
    currentStar = TheCounter().star = star;
    onStarChange()(star, true);
    MessageBus::Announce({MessageBusType::ActionPhaseBG, star});
    if (star == kStars) TellWin();
}

// Who leaves between the last tile and the last star has won as well.
void StarCrownManager::OnEndGame() {
    if (TheCounter().GetQuantity(Counter::KeyStar) >= kStars) TellWin();
}

void StarCrownManager::TellWin() {
    if (std::exchange(isWinTold_, true)) return;
    const ConfigSongDataItem& song = GamePlayCore::Instance().Song();
    if (!hadAllStars_) AnalyticsHelper::LogSongEndUnique3Starts(song, "normal");
    AnalyticsHelper::LogSongEnd3Stars(song, "normal");
}

void StarCrownManager::OnStartFromCheckPoint(int star, int) {
    if (star != currentStar) Start(WalkToCheckPoint(star));
}

engine::Routine StarCrownManager::WalkToCheckPoint(int star) {
    indexTrack_ = star >= kMost ? 9 : star + 1;
    co_await engine::NextFrame();
    for (int i = 1; i <= star; ++i) {
        AddStar(i);
        co_await engine::Seconds(0.1);
    }
}

}  // namespace game
