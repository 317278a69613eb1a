/*
 * Answers a judged hit with an effect from the pool: the result selects the prefab, the place is
 * worked out from the hit or the perfect points, and the effect appears at depth zero. A result
 * without a prefab shows nothing, and nor does any hit before the first frame has fetched the game
 * manager.
 */
#include "game/safemode/merrowin/MerrowinEffectManager.h"

#include "game/safemode/kit/play/SafeModePoolSystem.h"
#include "game/safemode/merrowin/MerrowinGameManager.h"

namespace game::merrowin {

void MerrowinEffectManager::OnFirstFrame() { _gameManager = MerrowinGameManager::Instance(); }

void MerrowinEffectManager::ShowHitResultEffect(const safemode::SafeModeHitData& hitData) {
    const auto effect = hitResultEffectPrefab.find(hitData.hitResult);
    if (effect == hitResultEffectPrefab.end() || !effect->second || !_gameManager) return;
    engine::Vec2 place = hitData.hitPosition;
    if (hitData.hitResult == safemode::SafeModeHitResult::Miss) {
        // A miss is shown where the event puts it, moved by twice the offset.
        place.x += 2 * offsetHitEffectX;
    } else {
        const engine::Vec2 up = _gameManager->PerfectUpPosition(), down = _gameManager->PerfectDownPosition();
        place = {up.x + offsetHitEffectX, hitData.noteData.lane == safemode::MerrowinLane::Up ? down.y : up.y};
    }
    safemode::SafeModePoolSystem::Instance()->Spawn(*effect->second, engine::Vec3(place, 0));
}

}  // namespace game::merrowin
