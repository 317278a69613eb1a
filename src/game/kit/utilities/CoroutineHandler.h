#pragma once
#include "engine/scene/Component.h"

namespace game {

// Runs routines for code that is no component.
class CoroutineRunner : public engine::Component {
public:
    DESCRIBED(CoroutineRunner)
};

struct CoroutineHandler {
    static CoroutineRunner& GetStaticCoroutineRunner();  // lives for the whole run
    // Calls once after so many seconds of game time, unless the scene ends before.
    static void CreateCoroutine(std::function<void()> action, float delay = 0);
};

}  // namespace game
