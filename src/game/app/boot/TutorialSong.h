#pragma once
#include "engine/time/Task.h"

namespace game {

// Chooses the song that a new player begins with, and starts it. Remote configuration may name one that has to be
// fetched; whatever goes wrong with that, the first of the built-in ones is played.
struct TutorialSong {
    static engine::Task<> AutoplayTutorialSong(engine::CancelToken token);
};

}  // namespace game
