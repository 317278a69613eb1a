/*
 * Builds one light per lane from a template and plays it for tile hits and for new touches.
 * OnEnabled stores the core, lays out the lanes and then subscribes; a changed lane size rebuilds
 * the whole list. Tile events carry their own lane and are ended by a release or completion,
 * whereas OnFrame works the lane out from the touch position and lets the light end itself. Both
 * ways meet in PlayEffect, which ignores a lane outside the list.
 */
#include "game/effects/tap/LaneTapEffectController.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/effects/tap/LaneTapEffect.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/ui/TovHelpers.h"

namespace game {

void LaneTapEffectController::OnEnabled() {
    if (!Singleton::FeatureConfig().LaneTapEffect.IsEnabled()) return Owner().SetActive(false);
    GamePlayCore& core = GamePlayCore::Instance();
    // Must be set before the layout below, which reads the edges of the field from it.
    _gamePlayCore = core;
    OnLaneSizeCalculated();
    Listen(core, core.OnLaneSizeCalculated, {this, &LaneTapEffectController::OnLaneSizeCalculated});
    Listen(core, core.OnTileHit_PointerDown, {this, &LaneTapEffectController::OnTileHit});
    Listen(core, core.OnTileHit_PointerUp, {this, &LaneTapEffectController::OnTileHitUp});
    Listen(core, core.OnTileHit_Completed, {this, &LaneTapEffectController::OnTileHitcomplete});
}

void LaneTapEffectController::OnLaneSizeCalculated() {
    // The list is emptied before the old lights are destroyed, so it holds only new ones
    // afterwards.
    for (const auto& old : std::exchange(_laneTapEffects, {})) engine::Destroy(old->Owner());
    const float left = _gamePlayCore->left->Position().x;
    laneWidth = (_gamePlayCore->right->Position().x - left) / GamePlayCore::MAX_LANE;
    for (int lane = 0; lane < GamePlayCore::MAX_LANE; ++lane) {
        engine::Entity& object = engine::Copy(_laneTapEffectPrefab->Owner(), _parentTransform.Get());
        const auto& effect = _laneTapEffects.emplace_back(object.Get<LaneTapEffect>());
        // The half puts the light in the middle of its lane: with left at -2 and a width of 1,
        // lane 0 is centred at -1.5 and lane 1 at -0.5.
        const float x = left + laneWidth * (static_cast<float>(lane) + 0.5f);
        effect->SetPosition({x, _gamePlayCore->perfectLine->Position().y, object.Position().z});
        effect->SetSize(laneWidth);
    }
}

void LaneTapEffectController::OnTileHit(TileBase& tile, engine::Vec3) {
    PlayEffect(tile.lane, _gamePlayCore->perfectLine->Position().y, false);
}

void LaneTapEffectController::OnTileHitcomplete(TileBase& tile) { StopEffect(tile.lane); }

void LaneTapEffectController::PlayEffect(int laneIndex, float yPosition, bool isAutoStop) const {
    if (!IsIndexOf(laneIndex, _laneTapEffects)) return;
    LaneTapEffect& effect = *_laneTapEffects[static_cast<std::size_t>(laneIndex)];
    effect.SetYPosition(yPosition);
    effect.PlayEffect();
    // The fall waits out its hold delay, so the light still shows when both are started together.
    if (isAutoStop) effect.StopEffect();
}

void LaneTapEffectController::StopEffect(int laneIndex) const {
    if (IsIndexOf(laneIndex, _laneTapEffects)) _laneTapEffects[static_cast<std::size_t>(laneIndex)]->StopEffect();
}

int LaneTapEffectController::CalculateLaneIndex(engine::Vec3 position) const {
    // Rounding down keeps a touch just left of the field out of lane 0: -0.3 becomes -1, where a
    // plain cast would give 0. The range is checked before the cast, and a touch exactly on the
    // right edge counts as outside.
    const float lane = std::floor((position.x - _gamePlayCore->left->Position().x) / laneWidth);
    return lane >= 0 && lane < GamePlayCore::MAX_LANE ? static_cast<int>(lane) : -1;
}

void LaneTapEffectController::OnFrame() {
    if (!_gamePlayCore->isPlaying || _gamePlayCore->isEnded) return;
    for (const engine::Touch& touch : engine::TheInput().Touches()) {
        if (touch.phase != engine::TouchPhase::Began) continue;
        const engine::Vec3 place = _gamePlayCore->cam->ScreenToWorld({touch.position, 0});
        // A touch may hit no tile and so bring no release event, hence the automatic stop.
        PlayEffect(CalculateLaneIndex(place), _gamePlayCore->perfectLine->Position().y, true);
    }
}

}  // namespace game
