#pragma once
#include "engine/base/Prelude.h"

namespace game {

struct ConfigSongDataItem;

// Tells analytics that a play begins and ends, and how far a new player gets in the first one.
class PlayFunnel {
public:
    static void EventSetUpGame();
    void EventSongStart(const std::string& tileSet);  // the one that was chosen, if any
    void Pass(float seconds);
    void EventSongEnd(bool isRestartFlow);
    static void TriggerEndGameEvent(const ConfigSongDataItem& song, std::size_t notes);

private:
    float songPlayTime_ = 0;
    std::span<const int> timeEventQueue_;  // seconds that are still to be told of
};

}  // namespace game
