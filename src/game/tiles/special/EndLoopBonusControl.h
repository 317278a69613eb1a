#pragma once
#include "game/tiles/short/TileShort.h"

namespace game {

class BonusTile;

// Rows of bonus tiles that follow the last note of a round.
class EndLoopBonusControl : public engine::Component {
public:
    engine::Ref<BonusTile> bonusTilePrefab;
    int poolCount = 30;

    static bool IsActiveABBonus();
    static std::vector<int> RowsOf(int tiles);  // how many tiles stand in each row
    bool IsActiveBonusTime() const { return bonusTime; }
    void CheckAndInitBonusTiles();
    void StartBonusTime();
    DESCRIBED(EndLoopBonusControl, bonusTilePrefab, poolCount, CheckAndInitBonusTiles, StartBonusTime)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnGameStart(int);
    void OnEndGame();
    void SpawnNextRow();
    BonusTile& CreateBonusTile();
    BonusTile& GetBonusTile();
    void ReturnToPool(BonusTile& tile);
    void OnOutOfScreen(BonusTile& tile);
    void OnCompleted(TileBase& tile);

    std::vector<engine::Ref<BonusTile>> poolTiles, activeTiles;
    std::vector<int> tilePosition;
    int totalTiles = 0, tileCount = 0, nextRow_ = 0;
    bool bonusTime = false, isDue_ = false;  // due once in a round
    engine::Vec2 start_{0};                  // where the first lane's tile of the first row lies
};

}  // namespace game
