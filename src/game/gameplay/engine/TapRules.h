#pragma once
#include "game/gameplay/tiles/TileBase.h"

namespace game {

class GamePlayCore;

// What a touch means for the round: tiles are taken in their order; a tap beside the tile that is due loses, and so
// does a tile that leaves the screen, unless the shield forgives it.
class TapRules {
public:
    using Vec3 = engine::Vec3;
    explicit TapRules(GamePlayCore& core) : core_(core) {}

    // --- what tiles report
    void OnTileHit_Begin(TileBase& tile, Vec3 position);
    void OnTileHit_End(TileBase& tile, Vec3 position);
    void OnTileHit_Finish(TileBase& tile);
    void OnTileHold(TileBase& tile, Vec3 position);
    void OnShieldHit(TileBase& tile, Vec3 position);
    void OnTileHit_Wrong(TileBase& tile, Vec3 position);

    bool ShoudBeCountAsHit(const TileBase& tile) const;
    void TapBackground(Vec3 position);
    void TileGoesOutOfScreen(TileBase& tile);  // and was not hit
    void Lose();

    bool CheckShieldStatus();  // whether a miss is forgiven; that uses the shield up
    void StartOnetimeShield();
    // It begins with the next press, or when the lowest tile reaches the line.
    engine::Routine StartWaitingForStartShield(engine::Ref<TileBase> lowestTile);

    bool firstHit = false;                                      // a tile was hit in this round
    bool justFinishContinue = false, justFinishRevive = false;  // a shield for once is due
    engine::Ref<TileBase> lastDieTile;
    double timeDie = 0;  // real seconds

private:
    void OnTileHit(TileBase& tile);
    void TellSafetyNet() const;  // the play goes on after a revive that cost nothing
    bool CheckCanLose() const;
    void LoseClickWrong(TileBase& tile, Vec3 position);
    void LoseBecauseOf(TileBase& tile, const char* reason);
    GamePlayCore& core_;
};

}  // namespace game
