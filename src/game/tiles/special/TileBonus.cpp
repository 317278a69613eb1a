#include "game/tiles/special/TileBonus.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/space/BoxCollider.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/BonusTileManager.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileBonus::Setup(TileBase& tile) {
    const GamePlayCore& core = GamePlayCore::Instance();
    TovHelpers::SetSize(*sprite, core.tileSizeX, core.tileSizeY);
    tileFocus = tile;
    SetLane();
    if (bonusSprite) bonusSprite->color.a = 1;
    Owner().SetActive(true);
    SetTouchable(true);
    isSetup = true;
}

void TileBonus::SetTouchable(bool on) const {
    for (engine::BoxCollider* box : Owner().GetAllBelow<engine::BoxCollider>(engine::Inactive::Include))
        box->SetEnabled(on);
}

int TileBonus::PressRank() const { return TileBase::kRankOfBox; }

bool TileBonus::Covers(const TileBase& tile) const {
    constexpr float kGap = 0.05f;  // neighbours touch
    const engine::Vec3 at = Owner().Position();
    const float from = std::max(at.y, tile.Position().y), to = std::min(at.y + tile.tileSizeY, tile.GetYTop());
    if (!isSetup || to - from < kGap) return false;
    const float reach = (tile.tileSizeX + std::max(tile.tileSizeX, tile.GetSizeRender().x)) / 2 - kGap;
    const auto isNear = [&](float y) { return std::abs(tile.GetPosXByY(y) - at.x) < reach; };
    return isNear(from) || isNear((from + to) / 2) || isNear(to);
}

void TileBonus::SetLane() {
    if (!tileFocus) return;
    const float x = GamePlayCore::Instance().GetXByLane(GetLane(tileFocus->lane));
    Owner().SetPosition({x, tileFocus->Position().y, 0});
}

int TileBonus::GetLane(int tileLane) { return tileLane >= 0 && tileLane < 4 ? (tileLane + 2) % 4 : 0; }

void TileBonus::ResetTile() {
    tileFocus = nullptr;
    isSetup = false;
}

bool TileBonus::FallsWith(const TileBase& tile) const {
    return isSetup && tileFocus && tileFocus->globalIndex == tile.globalIndex;
}

void TileBonus::CheckMeForChangeFos(const TileBase& tile) {
    if (FallsWith(tile)) SetLane();
}

void TileBonus::CheckMeRemove(const TileBase& tile) {
    if (!FallsWith(tile)) return;
    ResetTile();
    Owner().SetActive(false);
}

void TileBonus::OnFrame() {
    const GamePlayCore& core = GamePlayCore::Instance();
    if (Owner().Position().y + core.tileSizeY >= core.bottom->Position().y) return;
    ResetTile();
    Owner().SetActive(false);
}

void TileBonus::OnPointerDown(const engine::PointerEvent&) {
    if (!isSetup) return;
    AnalyticsHelper::LogAnalyticDic("EventBox_Click", {});
    SetTouchable(false);
    if (bonusSprite) bonusSprite->color.a = 0.2f;
    BonusTileManager::OnTileBonus_Hit()(*this);
    ResetTile();
}

}  // namespace game
