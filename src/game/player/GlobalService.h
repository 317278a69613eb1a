#pragma once
#include "game/charts/ChartSession.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

struct ConfigSongDataItem;

enum class GAME_PLAY_MODE : int {
    NORMAL = 0,
    CHALLENGE_BEGINNER = 1,
    CHALLENGE_SKILLED = 2,
    CHALLENGE_MASTER = 3,
    ONLINE = 4,
    TRIALTHEMES = 5,
    DAILY_QUEST = 6,
    WEEKLY_CHALLENGE = 7,
    SONG_CHALLENGE = 8,
    GIVE_AWAY_REWARDS = 9,
};

// What the game remembers of this run: which song is to be played and how, and what reading its chart has left behind.
class GlobalService : public SingletonMonoDontDestroy<GlobalService>, public ChartSession {
public:
    std::shared_ptr<ConfigSongDataItem> CurrentSongPlay;
    GAME_PLAY_MODE playmode = GAME_PLAY_MODE::NORMAL;
    int bgIdxMoodChange = 0;  // the mood that is on

    // Rounds the player has ever started.
    static int CountSongStart();
    static void SetCountSongStart(int count);

    DESCRIBED(GlobalService)
};

}  // namespace game
