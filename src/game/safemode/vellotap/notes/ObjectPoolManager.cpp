/*
 * Builds a pool for each note type and each effect from its original, then lends the copies out
 * under a fitting parent. Fill has to run before anything is taken, because the getters use the
 * pools without checking that they exist.
 */
#include "game/safemode/vellotap/notes/ObjectPoolManager.h"

namespace game::vellotap {

void ObjectPoolManager::Fill() {
    const auto make = [](auto& pool, auto& original, int count, const engine::Ref<engine::Entity>& parent) {
        using Made = std::decay_t<decltype(*pool)>;
        // The pool's own type is read from the pointer passed in, so this one helper serves notes
        // and effects alike.
        pool = std::make_unique<Made>(*original, count, parent.Get());
    };
    make(notePools[NoteType::Single], singleNote, 10, _spawnNoteParent);
    make(notePools[NoteType::Long], longNote, 10, _spawnNoteParent);
    make(notePools[NoteType::Double], doubleNote, 10, _spawnNoteParent);
    make(notePools[NoteType::Rapid], rapidNote, 10, _spawnNoteParent);
    make(notePoolsEffect, effectFade, 10, _vfxHitNoteParent);
    make(noteHitPools, noteHitFly, 10, _vfxHitNoteParent);
    make(noteHitStar1Pools, hitStar1, 10, _vfxHitNoteParent);
    make(noteHitStar2Pools, hitStar2, 10, _vfxHitNoteParent);
    make(noteHitLongEndPools, hitLongEnd, 5, _vfxHitNoteParent);
}

NoteBase& ObjectPoolManager::GetNote(NoteType type, bool isBezier) {
    // Every note is made under the straight parent, so a winding one has to change parents here.
    // at() throws for a type that Fill did not enter.
    return notePools.at(type)->Get((isBezier ? _spawnNoteBezierParent : _spawnNoteParent).Get());
}

void ObjectPoolManager::PlayStars(engine::Vec3 place) {
    noteHitStar1Pools->Get(&*_vfxHitNoteParent).PlayEffect(place, *noteHitStar1Pools);
    noteHitStar2Pools->Get(&*_vfxHitNoteParent).PlayEffect(place, *noteHitStar2Pools);
}
void ObjectPoolManager::PlayLongEnd(engine::Vec3 place) {
    noteHitLongEndPools->Get(&*_vfxHitNoteParent).PlayEffect(place, *noteHitLongEndPools);
}

}  // namespace game::vellotap
