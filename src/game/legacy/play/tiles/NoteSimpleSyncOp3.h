#pragma once
#include "game/legacy/play/tiles/NoteBase.h"

namespace game {

// A tile that wants one tap.
class NoteSimpleSyncOp3 : public NoteBase {
public:
    void Press(const TouchCover& touch, int mode, engine::Camera& cam) override;
    DESCRIBED(NoteSimpleSyncOp3)
};

}  // namespace game
