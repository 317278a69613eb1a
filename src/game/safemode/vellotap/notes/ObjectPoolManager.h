#pragma once
#include "game/safemode/vellotap/effects/EffectFade.h"
#include "game/safemode/vellotap/effects/NoteHitFly.h"
#include "game/safemode/vellotap/effects/Particle.h"
#include "game/safemode/vellotap/notes/NoteBase.h"

namespace game::vellotap {

// All that moves in a play is taken from here and comes back.
class ObjectPoolManager final : public engine::Component {
public:
    engine::Ref<engine::Entity> _spawnNoteParent;        // straight notes begin here
    engine::Ref<engine::Entity> _vfxHitNoteParent;       // parent of all effects
    engine::Ref<engine::Entity> _spawnNoteBezierParent;  // parent of winding notes, whose ways lie in its space
    engine::Ref<NoteBase> singleNote, longNote, doubleNote, rapidNote;
    engine::Ref<EffectFade> effectFade;
    engine::Ref<NoteHitFly> noteHitFly;
    engine::Ref<Particle> hitStar1, hitStar2, hitLongEnd;

    NoteBase& GetNote(NoteType type, bool isBezier);
    void ReturnNote(NoteType type, NoteBase& noteBase) { notePools.at(type)->Return(noteBase); }
    EffectFade& GetEffectFade() { return notePoolsEffect->Get(&*_vfxHitNoteParent); }
    void ReturnEffectFade(EffectFade& effect) { notePoolsEffect->Return(effect); }
    NoteHitFly& GetNoteHitFly() { return noteHitPools->Get(&*_vfxHitNoteParent); }
    void ReturnNoteHitFly(NoteHitFly& fly) { noteHitPools->Return(fly); }
    // These come back by themselves.
    void PlayStars(engine::Vec3 place);
    void PlayLongEnd(engine::Vec3 place);
    DESCRIBED(ObjectPoolManager, _spawnNoteParent, _vfxHitNoteParent, _spawnNoteBezierParent, singleNote, longNote,
              doubleNote, rapidNote, effectFade, noteHitFly, hitStar1, hitStar2, hitLongEnd)

private:
    void OnEnabled() override {
        if (notePools.empty()) Fill();
    }
    void Fill();
    template <class T>
    using Pool = std::unique_ptr<GenericObjectPool<T>>;
    std::map<NoteType, Pool<NoteBase>> notePools;
    Pool<EffectFade> notePoolsEffect;
    Pool<NoteHitFly> noteHitPools;
    Pool<Particle> noteHitStar1Pools, noteHitStar2Pools, noteHitLongEndPools;
};

}  // namespace game::vellotap
