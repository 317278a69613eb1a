#pragma once
#include "game/kit/signals/Listener.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class TileBase;
class TileBonus;

// Puts up to three presents on the field of a round, and counts those that are tapped.
class BonusTileManager : public Listener {
public:
    static engine::Event<TileBonus&>& OnTileBonus_Hit();

    std::vector<engine::Ref<TileBonus>> tileBonus;
    std::vector<engine::Ref<engine::Entity>> tileEffect;  // what flies to the counter
    engine::Ref<engine::Entity> topAddBonus, topMove;     // the counter's place, and where they fly to
    engine::Ref<engine::Entity> uiCounter;
    engine::Ref<engine::SpriteRenderer> counterSpr;
    std::vector<engine::Ref<engine::Sprite>> numbers;  // for 1, 2 and 3
    float posXWithRatio = 1.2f;                        // between the counter and the screen's edge

    void OnSetupBonusTile();  // for a round: whether it has presents, and where

    DESCRIBED(BonusTileManager, tileBonus, tileEffect, topAddBonus, topMove, uiCounter, counterSpr, numbers,
              posXWithRatio)

private:
    static constexpr int kMost = 3;
    void OnEnabled() override;
    void OnTileSetup(TileBase& tile);
    void MakeWayFor(const TileBase& tile);
    void OnTileMoved(TileBase& tile);
    void OnTileRemoved(TileBase& tile);
    void OnBonusHit(TileBonus& bonus);
    void ShowCounter(int count) const;

    bool isActiveBonusBox = false;
    bool isPlaced_ = false;                     // whether the counter is in its place
    std::array<int, kMost> cacheIndexRandom{};  // tiles, by their running numbers
    std::size_t currBonusIndex = 0;
};

}  // namespace game
