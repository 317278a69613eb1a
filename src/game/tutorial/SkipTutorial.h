#pragma once
#include "engine/base/PerRun.h"

namespace game {

struct SkipTutorial {
    // The tutorial counts as done. So it does in a run that does not begin with the intro, which has no first song.
    bool isSkipped = true;

    // Makes a fresh profile look as if the tutorial had been played.
    void SkipTutNoMainMenu();
    void Skip();  // counts the tutorial as done, and goes home
};
SkipTutorial& TheSkipTutorial();

}  // namespace game
