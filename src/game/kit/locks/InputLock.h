#pragma once
#include "game/kit/locks/EventSystemController.h"

namespace game {

// Keeps touches away for as long as it lives. Each owner has its own, so that none frees the input for another.
struct InputLock : engine::Object {
    InputLock() { EventSystemController::Instance().AddEventSystemLocker(*this); }
};

}  // namespace game
