#pragma once
#include "engine/base/PerRun.h"

namespace game {

struct SkipTutorial {
    bool isSkipped = false;  // counts as done for this run
};
SkipTutorial& TheSkipTutorial();

}  // namespace game
