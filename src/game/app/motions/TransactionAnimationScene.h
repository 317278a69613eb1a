#pragma once
#include "game/app/motions/PopupMotion.h"

namespace game {

// A popup's motion that the scene stack waits for.
class TransactionAnimationScene : public PopupMotion {
public:
    float TimeShow() override { return Length(animationShow); }
    DESCRIBED(TransactionAnimationScene)
};

}  // namespace game
