#include "game/gameplay/judging/score/BonusTileManager.h"

#include "engine/base/PerRun.h"
#include "engine/base/math/Random.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Preferences.h"
#include "engine/motion/TweenValue.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/player/GlobalService.h"
#include "game/player/inventory/Counter.h"
#include "game/rewards/quests/BoxCollectController.h"
#include "game/rewards/shop/UseCurrencyWithConfig.h"
#include "game/tiles/special/TileBonus.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

engine::PerRun<engine::Event<TileBonus&>> bonusHit;

}  // namespace

engine::Event<TileBonus&>& BonusTileManager::OnTileBonus_Hit() { return *bonusHit; }

void BonusTileManager::OnEnabled() {
    if (uiCounter) uiCounter->SetActive(false);
    Listen(OnTileBonus_Hit(), {this, &BonusTileManager::OnBonusHit});
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(core, core.OnReadyToPlay, {this, &BonusTileManager::OnSetupBonusTile});
    Listen(core, core.OnTile_Setup, {this, &BonusTileManager::OnTileSetup});
    Listen(core, core.OnChangePosTileForSync, {this, &BonusTileManager::OnTileMoved});
    Listen(core, core.OnRemoveTileForSync, {this, &BonusTileManager::OnTileRemoved});
}

void BonusTileManager::OnSetupBonusTile() {
    const StarCrownManager& stars = StarCrownManager::Instance();
    isActiveBonusBox = ConfigManager::Instance().GameConfigsFrb().isActiveBoxEvent &&
                       !UseCurrencyWithConfig::IsRemoveCurrency() &&
                       GlobalService::Instance().playmode == GAME_PLAY_MODE::NORMAL && stars.totalNote > 0;
    currBonusIndex = 0;
    if (!isActiveBonusBox) return;
    // Those of a song that was left or begun anew are still the player's.
    TheCounter().bonusTileHit = engine::ThePreferences().Int(kUnopenedBoxes);
    // One box until the third star, and one until each of the next two crowns.
    constexpr int kFirstTile = 5;
    constexpr std::size_t kThirdStar = 3;
    const auto& ends = stars.pointToNextStar;
    int from = kFirstTile;
    for (std::size_t i = 0; i < cacheIndexRandom.size(); ++i) {
        const int to = ends.at(kThirdStar + i);
        cacheIndexRandom[i] = engine::TheRandom().Int(from, to);
        from = to;
    }
}

// A box falls beside the chosen tile, or beside the next one after it that leaves it room.
void BonusTileManager::OnTileSetup(TileBase& tile) {
    if (!isActiveBonusBox) return;
    MakeWayFor(tile);
    if (currBonusIndex >= cacheIndexRandom.size() || tile.globalIndex < cacheIndexRandom[currBonusIndex]) return;
    const NoteDataType type = tile.noteData->type;
    if (type != NoteDataType::Single && type != NoteDataType::Multi && type != NoteDataType::Multi_Sfx) return;
    GamePlayCore& core = GamePlayCore::Instance();
    if (tile.noteData->inCompanionPhase || core.Moves().IsInHoldTile(tile)) return;
    const auto idle = std::find_if(tileBonus.begin(), tileBonus.end(), [](const auto& one) { return !one->isSetup; });
    if (idle == tileBonus.end()) return;
    (*idle)->Setup(tile);
    ++currBonusIndex;
    for (const auto& earlier : core.activeTiles) MakeWayFor(*earlier);
}

void BonusTileManager::MakeWayFor(const TileBase& tile) {
    for (const auto& bonus : tileBonus) {
        if (!bonus->Covers(tile) || currBonusIndex == 0) continue;
        bonus->ResetTile();
        bonus->Owner().SetActive(false);
        --currBonusIndex;
    }
}

void BonusTileManager::OnTileMoved(TileBase& tile) {
    for (const auto& bonus : tileBonus) bonus->CheckMeForChangeFos(tile);
}
void BonusTileManager::OnTileRemoved(TileBase& tile) {
    for (const auto& bonus : tileBonus) bonus->CheckMeRemove(tile);
}

void BonusTileManager::OnBonusHit(TileBonus& bonus) {
    constexpr double kFlight = 1.5;  // seconds
    constexpr float kHeight = 2, kArrivalScale = 0.35f;
    const int count = TheCounter().bonusTileHit = std::min(kMost, TheCounter().bonusTileHit + 1);
    engine::ThePreferences().SetInt(kUnopenedBoxes, count);
    engine::ThePreferences().Save();
    if (!std::exchange(isPlaced_, true) && topAddBonus) {
        TovHelpers::SetX(*topAddBonus, GamePlayCore::Instance().right->Position().x - posXWithRatio);
    }
    const auto idle =
        std::find_if(tileEffect.begin(), tileEffect.end(), [](const auto& one) { return !one->OwnActive(); });
    if (idle == tileEffect.end() || !topMove) return;
    engine::Entity& flying = **idle;
    flying.SetPosition(bonus.sprite->Owner().Position());
    flying.SetLocalScale(engine::Vec3(1));
    flying.SetActive(true);
    engine::JumpTo(flying, topMove->LocalPosition(), kHeight, 1, kFlight);
    engine::ScaleTo(flying, kArrivalScale, kFlight).OnComplete({*this, [this, count, one = &flying] {
                                                                    ShowCounter(count);
                                                                    one->SetActive(false);
                                                                }});
}

void BonusTileManager::ShowCounter(int count) const {
    if (!uiCounter) return;
    uiCounter->SetActive(true);
    uiCounter->SetLocalPosition(topMove->LocalPosition());
    if (counterSpr) counterSpr->sprite = numbers.at(static_cast<std::size_t>(count - 1));
    engine::TheTweens().Kill(*uiCounter, true);
    engine::PunchScale(*uiCounter, engine::Vec3(0.3f, 0.3f, 0), 0.3, 1, 0);
}

}  // namespace game
