#pragma once
#include "engine/base/PerRun.h"
#include "engine/base/events/Event.h"

namespace game {

// Tells parts that suggest the song after the tutorial that the player's kind is known.
struct TutorialSegmentEvents {
    static engine::Event<>& OnTutorialSongCompleted() {
        static const engine::PerRun<engine::Event<>> completed;
        return *completed;
    }
    static void RaiseTutorialSongCompleted() { OnTutorialSongCompleted()(); }
};

}  // namespace game
