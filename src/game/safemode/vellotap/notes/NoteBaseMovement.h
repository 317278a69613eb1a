#pragma once
#include "engine/scene/Component.h"

namespace game::vellotap {

// How the picture of a note moves while the note comes.
class NoteBaseMovement : public engine::Component {
public:
    virtual void StartMove() { _isMoving = true; }
    virtual void Destroy() { _isMoving = false; }  // the note goes back to its pool
    virtual void OnHit() { _isMoving = false; }
    virtual void HitEnd() {}
    DESCRIBED(NoteBaseMovement)

protected:
    bool _isMoving = false;
};

}  // namespace game::vellotap
