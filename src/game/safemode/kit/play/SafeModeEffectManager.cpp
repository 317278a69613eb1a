/*
 * Answers each note hit with effects: one by the note's type, taken from the pool, and one for the
 * result.
 */
#include "game/safemode/kit/play/SafeModeEffectManager.h"

#include "game/safemode/kit/play/SafeModePoolSystem.h"

namespace game::safemode {

void SafeModeEffectManager::OnCreated() {
    SafeModeEventManager::Subscribe(SafeModeEventID::OnNoteHit, {this, &SafeModeEffectManager::OnNoteHit});
}

void SafeModeEffectManager::OnNoteHit(const EventData& data) {
    const auto* hit = Payload<SafeModeHitData>(data);
    if (!hit) return;
    ShowHitEffect(*hit);
    ShowHitResultEffect(*hit);
}

void SafeModeEffectManager::ShowHitEffect(const SafeModeHitData& hitData) {
    // A miss gets no hit effect, though the result effect is still called for it.
    if (hitData.hitResult == SafeModeHitResult::Miss) return;
    const auto effect = hitEffectPrefab.find(hitData.noteData.type);
    // Note types without a prefab are passed over.
    if (effect == hitEffectPrefab.end() || !effect->second) return;
    SafeModePoolSystem::Instance()->Spawn(*effect->second, engine::Vec3(hitData.hitPosition, 0));
}

}  // namespace game::safemode
