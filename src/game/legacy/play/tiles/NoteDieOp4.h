#pragma once
#include "game/tiles/older/NoteDie.h"

namespace game {

// The mark of a wrong tap in one piece, whose round ends stay round on long tiles, too.
class NoteDieOp4 : public NoteDie {
public:
    void Setup(float height) override;
    void FadeOut(float wait, float duration) override;
    DESCRIBED(NoteDieOp4)
};

}  // namespace game
