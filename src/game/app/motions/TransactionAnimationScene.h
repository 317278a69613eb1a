#pragma once
#include "game/app/motions/PopupMotion.h"

namespace game {

// The scene stack waits until it has come.
class TransactionAnimationScene : public PopupMotion {
public:
    float TimeShow() override { return Length(animationShow); }
    DESCRIBED(TransactionAnimationScene)
};

}  // namespace game
