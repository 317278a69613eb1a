// Who stands on the lake, leaps and falls.
#include "engine/base/math/Numbers.h"
#include "engine/base/math/Random.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/liveops/lavaquest/stage/LavaQuestPlayer.h"
#include "game/liveops/lavaquest/stage/LavaQuestScreenController.h"
#include "game/liveops/lavaquest/stage/LavaQuestStageNode.h"

namespace game {
namespace {

using engine::Vec2;

constexpr int kSlots = 7;  // on a drum: several runners may share one
constexpr float kAboveNode = 0.3f, kAboveSpawn = 0.5f;
constexpr int kWaves = 3;
// Seconds that the player's leap has to itself before the first wave of rivals.
constexpr double kBeforeRivals = 0.5;

}  // namespace

// An index outside the list throws in at(); a negative one turns into a huge number by the cast
// and throws too.
LavaQuestStageNode& LavaQuestScreenController::Node(int stageIndex) const {
    return *_stageNodes.at(static_cast<std::size_t>(stageIndex));
}
Vec2 LavaQuestScreenController::PlaceOf(int stageIndex) const { return Vec2(Node(stageIndex).Owner().Position()); }

// Rows of 1, 3, 5 and so on, from the front to the back; the last one has what is left.
std::vector<LavaQuestScreenController::SpawnInfo> LavaQuestScreenController::GetSpawnInfos(Vec2 center, int count,
                                                                                           float offsetY) const {
    // The places come out front row first, so place 0 is the single one at the front. Seven places
    // make rows of 1, 3 and 3.
    std::vector<SpawnInfo> infos;
    engine::Random& chance = engine::TheRandom();
    for (int row = 0, left = count; left > 0; ++row) {
        const int size = std::min(2 * row + 1, left);
        left -= size;
        for (int i = 0; i < size; ++i) {
            // Each place is shifted at random, by at most _randomOffsetRange of the spacing either
            // way, so that the rows look less regular.
            const float dx = _columnSpacing * _randomOffsetRange * chance.Float(-1, 1);
            const float dy = _rowSpacing * _randomOffsetRange * chance.Float(-1, 1);
            const auto sibling = static_cast<std::size_t>(chance.Int(0, i));
            // Centres the row on the middle: three in a row stand at -1, 0 and 1 times the column
            // spacing.
            const float x = _columnSpacing * (static_cast<float>(i) - static_cast<float>(size - 1) / 2);
            infos.push_back({center + Vec2(x + dx, _rowSpacing * static_cast<float>(row) + dy + offsetY), sibling});
        }
    }
    return infos;
}

// How many rivals fall at a leap: about so many that a tenth of the crowd is left after the last one.
int LavaQuestScreenController::GetRandomFailCount(int totalMilestones, int currentPlayerCount) {
    if (totalMilestones <= 0 || currentPlayerCount <= 1) return 0;
    const auto count = static_cast<float>(currentPlayerCount);
    // Each leap keeps the same share, the root of a tenth. With 100 runners and 3 milestones about
    // 46 stay and 54 fall; the random count then lies between about 40 and 67.
    const float average = count - count * std::pow(0.1f, 1.0f / static_cast<float>(totalMilestones));
    const int least = std::max(engine::RoundToInt(average - average / 4), 0);
    const int most = engine::RoundToInt(average + average / 4);
    // One less than the crowd at most, so that the player is left even when the draw is high.
    return std::min(engine::TheRandom().Int(least, most + 1), currentPlayerCount - 1);
}

// ---------------------------------------------------------------- coming
void LavaQuestScreenController::SpawnPlayer(std::size_t index, const SpawnInfo& info, int stageIndex) {
    const std::vector<LavaQuestUserData>& crowd = Service().CurrentModel().UserDatas;
    engine::Entity& object = engine::TheWorld().Copy(_playerTemplate->Owner(), Node(stageIndex).PlayerParent.Get());
    object.SetPosition({info.Position, 0});
    const auto runner = engine::Ref<LavaQuestPlayer>(object.Get<LavaQuestPlayer>());
    // Index 0 is the player. An index past the saved crowd gets an empty avatar id, which happens
    // when the crowd is empty and the player still has to appear.
    runner->Initialize(index == 0, index < crowd.size() ? crowd[index].AvatarId : "");
    runner->PlayAnimationAppear();
    Node(stageIndex).Adopt(object, info.SiblingIndex);
    // The order matters: the player has to stay at the front of _players, because the leap starts
    // with the front and the choice of fallers skips it.
    _players.push_back(runner);
    OnPlayerCountChanged(CurrentPlayerCount(), false);
}

// The player is there even when no rival is.
void LavaQuestScreenController::SpawnPlayersImmediate(int stageIndex) {
    const std::size_t count = std::max<std::size_t>(Service().CurrentModel().UserDatas.size(), 1);
    // On the first stage each runner has a place of its own. On later ones they share kSlots
    // places in turn, so the runner at index 8 stands at place 1.
    const auto slots =
        GetSpawnInfos(PlaceOf(stageIndex), stageIndex == 0 ? static_cast<int>(count) : kSlots, kAboveNode);
    for (std::size_t i = 0; i < count; ++i) SpawnPlayer(i, slots[i % slots.size()], stageIndex);
    LogV2::Log("[LavaQuest] Players spawned immediately: " + std::to_string(count));
}

engine::Routine LavaQuestScreenController::SpawnPlayersAnimated() {
    const auto crowd = static_cast<int>(Service().CurrentModel().UserDatas.size());
    // The inner max keeps the upper bound from dropping below 1, since clamp needs its bounds in
    // order.
    const int count = std::clamp(crowd, 1, std::max(_playerSpawnCount, 1));
    const auto slots = GetSpawnInfos(Vec2(_spawnCenterPoint->Position()), count, kAboveSpawn);
    for (std::size_t i = 0; i < slots.size(); ++i) {
        SpawnPlayer(i, slots[i], 0);
        TryPlaySound(LavaQuestSoundName::Spawn, 1);
        // The pauses add up to _timeSpawnPlayers whatever the count: 20 runners in 2 seconds come
        // 0.1 seconds apart.
        co_await engine::Seconds(_timeSpawnPlayers / static_cast<float>(count));
    }
    LogV2::Log("[LavaQuest] Players spawned: " + std::to_string(count));
}

engine::Routine LavaQuestScreenController::SpawnStageNodes() {
    // They appear from the last stage back to the first.
    for (int stage = LastStage(); stage >= 0; --stage) {
        Node(stage).Appear();
        co_await engine::Seconds(0.3);
    }
}

// ---------------------------------------------------------------- leaping
// The player leaps first, then the rivals in three waves.
engine::Routine LavaQuestScreenController::PlayersJumpToStage(int stageIndex) {
    if (_players.empty()) co_return;
    const auto slots = GetSpawnInfos(PlaceOf(stageIndex), kSlots, kAboveNode);
    // A copy, because the routine waits between waves and RandomPlayerJumpFail may take runners
    // out of _players meanwhile. Runners gone by then are skipped in Jump.
    const std::vector<Runner> runners = _players;
    Jump(runners.front(), slots.front(), stageIndex, true);
    if (runners.size() < 2) co_return;
    co_await engine::Seconds(kBeforeRivals);
    // With fewer than three rivals there are only as many waves as rivals, so no wave is empty.
    const std::size_t rivals = runners.size() - 1, waves = std::min<std::size_t>(rivals, kWaves);
    std::size_t next = 1;
    for (std::size_t wave = 0; wave < waves; ++wave) {
        const std::size_t left = runners.size() - next, share = waves - wave;
        // Shares out who is left over the waves still to come, rounded up: ten rivals leap as 4, 3
        // and 3.
        for (const std::size_t end = next + (left + share - 1) / share; next < end; ++next) {
            // Index 0 is the player's place, and rivals begin at 1. The rival at index 7 comes
            // round to place 0 and shares it with the player.
            Jump(runners[next], slots[next % slots.size()], stageIndex, false);
        }
        // No pause after the last wave, so the routine ends as soon as that one has set off.
        if (wave + 1 < waves) co_await engine::Seconds(_delayBetweenJumps);
    }
}

void LavaQuestScreenController::Jump(const Runner& runner, const SpawnInfo& slot, int stageIndex, bool isFirst) {
    if (!runner) return;
    LavaQuestStageNode& node = Node(stageIndex);
    node.Adopt(runner->Owner(), 0);
    runner->DoJump(slot.Position, false);
    // The platform bounces for the player's leap alone, and is told how long that leap takes.
    if (isFirst) node.PlayBounceAnimation(runner->JumpDuration());
}

// ---------------------------------------------------------------- falling
// Takes so many rivals out of the crowd, and answers them. The player is never among them.
std::vector<LavaQuestScreenController::Runner> LavaQuestScreenController::RandomPlayerJumpFail(int count) {
    std::vector<Runner> rivals;
    // Leaves out the front runner, who is the player.
    if (_players.size() > 1) rivals.assign(_players.begin() + 1, _players.end());
    engine::TheRandom().Shuffle(rivals);
    // A negative count takes nobody, and one that is too large takes all rivals.
    rivals.resize(std::min(rivals.size(), static_cast<std::size_t>(std::max(count, 0))));
    // Erasing keeps the order of those who stay, so the player is still at the front. The fallers
    // live on in the answer, for PlayerJumpFail to drop.
    std::erase_if(_players, [&](const Runner& runner) { return std::ranges::count(rivals, runner) > 0; });
    return rivals;
}

void LavaQuestScreenController::PlayerJumpFail(const std::vector<Runner>& fallers, int stageIndex) {
    const LavaQuestStageNode& node = Node(stageIndex);
    // Without this check the remainder below would divide by zero.
    if (node.DropPoints().empty()) return LogV2::LogError("DropPoints missing");
    for (std::size_t i = 0; i < fallers.size(); ++i) {
        if (!fallers[i]) continue;
        node.Adopt(fallers[i]->Owner(), node.PlayerParent->ChildCount());
        // Fallers take the drop points in turn: with three points, the fourth falls at the first
        // again.
        fallers[i]->DoJump(Vec2(node.DropPoints()[i % node.DropPoints().size()]->Position()), true);
    }
    OnPlayerCountChanged(CurrentPlayerCount(), true);
}

void LavaQuestScreenController::SaveUserDatas() const {
    std::vector<LavaQuestUserData> crowd;
    // Written in the order of _players, so that entry 0 is the player's, as SpawnPlayer reads it.
    for (const Runner& runner : _players)
        crowd.push_back({runner->AvatarIndex(), static_cast<int>(runner->Owner().SiblingIndex())});
    Service().SaveUserDatas(std::move(crowd));
}

}  // namespace game
