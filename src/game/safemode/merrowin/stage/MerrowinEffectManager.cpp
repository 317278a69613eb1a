/*
 * Spawns a pooled effect for each hit result that has a prefab. A miss stays near its own hit
 * position, while other results take the x of the upper perfect point and the height of the
 * opposite lane. Both are shifted by offsetHitEffectX, a miss by twice as much.
 */
#include "game/safemode/merrowin/stage/MerrowinEffectManager.h"

#include "engine/draw/Camera.h"
#include "game/safemode/kit/play/SafeModePoolSystem.h"
#include "game/safemode/merrowin/MerrowinGameManager.h"

namespace game::merrowin {

void MerrowinEffectManager::OnFirstFrame() { _gameManager = MerrowinGameManager::Instance(); }

void MerrowinEffectManager::ShowHitResultEffect(const safemode::SafeModeHitData& hitData) {
    const auto effect = hitResultEffectPrefab.find(hitData.hitResult);
    if (effect == hitResultEffectPrefab.end() || !effect->second || !_gameManager) return;
    engine::Vec2 place = hitData.hitPosition;
    if (hitData.hitResult == safemode::SafeModeHitResult::Miss) {
        place.x += 2 * offsetHitEffectX;
        constexpr float kHalfBubble = 0.9f;
        if (const auto* camera = engine::Camera::Main()) {  // a short phone sees less to the left
            // With the left edge at -5, a place at -6 moves to -4.1.
            place.x = std::max(place.x, camera->VisibleArea().x + kHalfBubble);
        }
    } else {
        const engine::Vec2 up = _gameManager->PerfectUpPosition(), down = _gameManager->PerfectDownPosition();
        place = {up.x + offsetHitEffectX, hitData.noteData.lane == safemode::MerrowinLane::Up ? down.y : up.y};
    }
    safemode::SafeModePoolSystem::Instance()->Spawn(*effect->second, engine::Vec3(place, 0));
}

}  // namespace game::merrowin
