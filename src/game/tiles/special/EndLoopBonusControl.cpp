#include "game/tiles/special/EndLoopBonusControl.h"

#include "engine/base/PerRun.h"
#include "engine/base/json/Json.h"
#include "engine/base/math/Random.h"
#include "engine/scene/World.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/remote/PlaySettings.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/rewards/shop/ShopCoins.h"
#include "game/rewards/shop/UseCurrencyWithConfig.h"
#include "game/tiles/special/BonusTile.h"

namespace game {
namespace {

constexpr float kGapSeconds = 2;  // between the last note and the first row

// Read once in a run.
struct BonusSettings {
    EndLoopBonusConfig config = ConfigManager::Instance().GameConfigsFrb().defaultConfig.endLoopBonusConfig;
    bool isInTest = AbtestController::Instance().GetOptionAb("AB_COIN_FEELING") >= 0;

    BonusSettings() {
        const std::string data = AbtestController::Instance().GetDataOptionAb("AB_COIN_FEELING");
        if (EndLoopBonusConfig ofTest; !data.empty() && engine::ReadJson(ofTest, data).empty()) config = ofTest;
    }
};

engine::PerRun<BonusSettings> bonusSettings;

}  // namespace

bool EndLoopBonusControl::IsActiveABBonus() { return bonusSettings->isInTest || bonusSettings->config.enable; }

std::vector<int> EndLoopBonusControl::RowsOf(int tiles) {
    std::vector<int> rows;
    for (int previous = 0; tiles > 0; tiles -= previous) {
        const int drawn = engine::TheRandom().Int(1, GamePlayCore::MAX_LANE);
        previous = std::min(drawn == previous ? (previous + 1) % GamePlayCore::MAX_LANE + 1 : drawn, tiles);
        rows.push_back(previous);
    }
    return rows;
}

void EndLoopBonusControl::OnFirstFrame() {
    GamePlayCore& core = GamePlayCore::Instance();
    core.OnGameStart += {this, &EndLoopBonusControl::OnGameStart};
    core.OnEndGame += {this, &EndLoopBonusControl::OnEndGame};
}

void EndLoopBonusControl::OnGameStart(int) {
    CheckAndInitBonusTiles();
    isDue_ = true;
}

void EndLoopBonusControl::OnEndGame() {
    for (const auto& tile : std::vector(activeTiles)) ReturnToPool(*tile);
    bonusTime = isDue_ = false;
}

void EndLoopBonusControl::CheckAndInitBonusTiles() {
    if (!IsActiveABBonus() || !bonusTilePrefab || UseCurrencyWithConfig::IsRemoveCurrency()) return;
    totalTiles = bonusSettings->config.number;
    tilePosition = RowsOf(totalTiles);
    while (std::ssize(poolTiles) < std::min(poolCount, totalTiles)) ReturnToPool(CreateBonusTile());
}

// The round lasts until the last row has left the screen.
void EndLoopBonusControl::StartBonusTime() {
    const GAME_PLAY_MODE mode = GlobalService::Instance().playmode;
    if (mode != GAME_PLAY_MODE::NORMAL && mode != GAME_PLAY_MODE::DAILY_QUEST) return;
    GamePlayCore& core = GamePlayCore::Instance();
    if (!IsActiveABBonus() || bonusTime || tilePosition.empty() || core.noteDatas().empty()) return;
    const NoteData& last = *core.noteDatas().back();
    const float end = (last.timeAppearScaleApplied + last.durationScaleApplied) / core.CurrentScale();
    const float seconds = end - static_cast<float>(core.elapsedTime) + kGapSeconds;
    start_ = {core.left->Position().x + core.tileSizeX / 2,
              core.syncLine->Position().y - core.tileSizeY / 2 + core.currentCameraSpeed * seconds};
    const float way = start_.y + core.tileSizeY * static_cast<float>(tilePosition.size()) - core.bottom->Position().y;
    const float over = core.accumulatedDeltaTimeCurrentLoop + way / core.currentCameraSpeed;
    core.endLoopTime = std::max(core.endLoopTime, over - core.currentAudioLength);
    bonusTime = true;
    nextRow_ = tileCount = 0;
}

void EndLoopBonusControl::OnFrame() {
    const GamePlayCore& core = GamePlayCore::Instance();
    if (isDue_ && core.isPlaying && core.IsLastNoteOfSong()) {
        isDue_ = false;
        StartBonusTime();
    }
    if (bonusTime && nextRow_ < std::ssize(tilePosition)) SpawnNextRow();
}

void EndLoopBonusControl::SpawnNextRow() {
    const GamePlayCore& core = GamePlayCore::Instance();
    const float y = start_.y + core.tileSizeY * static_cast<float>(nextRow_);
    if (y > core.top->Position().y + core.tileSizeY) return;
    std::array<float, GamePlayCore::MAX_LANE> lanes{0, 1, 2, 3};
    engine::TheRandom().Shuffle(lanes);
    const auto count = static_cast<std::size_t>(tilePosition[static_cast<std::size_t>(nextRow_++)]);
    for (const float lane : std::span(lanes).first(count)) {
        GetBonusTile().SetupBonus(start_.x + core.tileSizeX * lane, y, ++tileCount, bonusSettings->config.bonus_type);
    }
}

BonusTile& EndLoopBonusControl::CreateBonusTile() {  // not below this object, which may climb with the line
    BonusTile& tile = *engine::Copy(bonusTilePrefab->Owner(), &Owner().Root()).Get<BonusTile>();
    tile.OnTileHit_Completed += {this, &EndLoopBonusControl::OnCompleted};
    tile.OnOutOfScreen += {this, &EndLoopBonusControl::OnOutOfScreen};
    tile.OnVisibleChanged += {*this, [](BonusTile& seen, bool visible) {
                                  if (visible && seen.globalIndex == 1)
                                      AnalyticsHelper::LogNormalAnalytic("freezy_start");
                              }};
    tile.OnReachSyncLine += {*this, [](BonusTile& due) {
                                 const GamePlayCore& core = GamePlayCore::Instance();
                                 if (core.isAutoPlay && !due.isHit) due.Hit(core.syncLine->Position());
                             }};
    return tile;
}

BonusTile& EndLoopBonusControl::GetBonusTile() {
    if (poolTiles.empty()) ReturnToPool(CreateBonusTile());
    BonusTile& tile = *poolTiles.back();
    poolTiles.pop_back();
    activeTiles.emplace_back(&tile);
    tile.Owner().SetActive(true);
    return tile;
}

void EndLoopBonusControl::ReturnToPool(BonusTile& tile) {
    tile.Owner().SetActive(false);
    std::erase(activeTiles, &tile);
    poolTiles.emplace_back(&tile);
}

void EndLoopBonusControl::OnOutOfScreen(BonusTile& tile) {
    ReturnToPool(tile);
    if (!bonusTime || tile.globalIndex < totalTiles) return;
    bonusTime = false;
    LogV2::Log("-----> END bonusTime");
    AnalyticsHelper::LogNormalAnalytic("freezy_end");
}

void EndLoopBonusControl::OnCompleted(TileBase&) {
    const std::string& type = bonusSettings->config.bonus_type;
    if (!bonusTime || (type != "coin" && type != "diamond")) return;
    const bool isCoin = type == "coin";
    int& collected = isCoin ? TheCounter().coin_collected : TheCounter().diamond_collected;
    if (collected++ == 0) AnalyticsHelper::LogNormalAnalytic("freezy_collect_bonustile");
    if (isCoin) ShopCoins::Add(1, "bonus_tile");
    else PlayerDataService::Instance().AddRuby(1, false);
}

}  // namespace game
