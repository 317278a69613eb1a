#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/time/Task.h"

namespace platform {

// Stands in for the social network's kit. It starts with the next frame, and its events are lines in the journal.
struct SocialKit {
    static engine::Task<> Init(engine::Delegate<void(bool isGameShown)> onHideGame);
    static bool IsInitialized();
    static void LogAppEvent(const std::string& event);
    static void Cover(bool covers);  // whether a view of the network lies over the game
};

}  // namespace platform
