#pragma once
#include "engine/base/events/Delegate.h"

namespace game {

class ReviveTile;

// What the continue popup is opened with.
struct ProgressLose {
    engine::Delegate<void(bool)> callback;  // whether the play goes on
    engine::Delegate<void()> restartGameCallback{};
    int numContinue = 0;                   // revives taken so far
    engine::Ref<ReviveTile> reviveTile{};  // if one lies on the field
};

}  // namespace game
