#pragma once
#include "engine/base/PerRun.h"
#include "engine/base/events/Event.h"

namespace game {

// For those who suggest a song to follow the tutorial.
struct TutorialSegmentEvents {
    static engine::Event<>& OnTutorialSongCompleted() {
        static const engine::PerRun<engine::Event<>> completed;
        return *completed;
    }
    static void RaiseTutorialSongCompleted() { OnTutorialSongCompleted()(); }
};

}  // namespace game
