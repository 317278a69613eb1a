#pragma once
#include "engine/base/PerRun.h"

namespace game {

struct SkipTutorial {
    bool isSkipped = true;  // counts as done; so it does while there is none to play
};
SkipTutorial& TheSkipTutorial();

}  // namespace game
