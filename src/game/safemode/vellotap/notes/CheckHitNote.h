#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "game/safemode/vellotap/charts/NoteData.h"

namespace engine {
class Sprite;
}

namespace game::vellotap {

// What a finger finds of a note: stands on the object with its collider.
class CheckHitNote final : public engine::Component {
public:
    engine::Event<> OnHit;                  // with every accepted touch, also later ones of the same note
    engine::Event<> OnHitEnd;               // a held note was let go
    engine::Ref<engine::Sprite> spriteHit;  // flies off when it is hit

    NoteRef noteData;
    bool IsHit = false;  // it was judged
    bool IsMiss = false;
    void Reset(const NoteRef& data) {
        noteData = data;
        IsHit = IsMiss = false;
    }
    DESCRIBED(CheckHitNote, spriteHit)
};

}  // namespace game::vellotap
