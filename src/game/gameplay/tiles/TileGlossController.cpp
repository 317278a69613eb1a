#include "game/gameplay/tiles/TileGlossController.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/logging/LogV2.h"
#include "game/tiles/long/TileLong.h"

namespace game {

void TileGlossController::OnCreated() {
    _tileBase = Owner().Get<TileBase>();
    const auto* longTile = Owner().Get<TileLong>();
    _isLongTile = longTile != nullptr;
    if (_tileBase) source_ = longTile ? longTile->spriteLong : _tileBase->sprite;
    if (glossRenderer && source_) return;
    LogV2::LogWarning("TileGlossController: Gloss Renderer is not assigned!");
    SetEnabled(false);
}

void TileGlossController::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(core, core.OnTile_Setup, {this, &TileGlossController::HandleSetup});
    Listen(core, core.OnTileHit_Completed, {this, &TileGlossController::OnHitCompleted});
    Listen(*_tileBase, _tileBase->OnDoHitEffect, {this, &TileGlossController::HandleHitEffect});
    Listen(*_tileBase, _tileBase->OnSizeChanged, {this, &TileGlossController::SyncSizeAndPosition});
}

void TileGlossController::HandleSetup(TileBase& tile) {
    if (_tileBase != &tile) return;
    glossRenderer->SetEnabled(true);
    glossRenderer->color.a = 1;
    SyncSizeAndPosition();
}

void TileGlossController::SyncSizeAndPosition() {
    engine::Entity& gloss = glossRenderer->Owner();
    gloss.SetLocalPosition(source_->Owner().LocalPosition());
    gloss.SetLocalScale(source_->Owner().LocalScale());
    const engine::Vec2 scale = abs(engine::Vec2(gloss.WorldScale()));
    if (scale.x > 0 && scale.y > 0) glossRenderer->size = engine::Vec2(source_->WorldBounds().Size()) / scale;
}

void TileGlossController::HandleHitEffect(engine::Vec3) {
    if (!_isLongTile) Hide();
}
void TileGlossController::OnHitCompleted(TileBase& tile) {
    if (_tileBase == &tile) Hide();
}
void TileGlossController::Hide() {
    glossRenderer->color.a = 0;
    glossRenderer->SetEnabled(false);
}

}  // namespace game
