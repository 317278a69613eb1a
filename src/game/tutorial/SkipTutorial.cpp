#include "game/tutorial/SkipTutorial.h"

namespace game {

SkipTutorial& TheSkipTutorial() {
    static engine::PerRun<SkipTutorial> one;
    return *one;
}

}  // namespace game
