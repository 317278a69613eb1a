#pragma once
#include "game/songs/ConfigSongDataItem.h"

namespace game {

struct FSProgressionModel;

// The ladder of chests that interstitials climb, kept in preferences. `fs` are the counts at which its steps are
// reached.
struct SongRewardManager {
    static int CurrentProgressionRwCount();  // in this cycle
    static int LastClaimedRwIdx();           // -1: no chest of this cycle was opened
    static int IsOweFSIdx();                 // -1: none waits to be opened

    static FSProgressionModel Ladder();   // the configured one, as far as it has both counts and prizes
    static std::string NameOf(int step);  // for analytics: "3fs_1song"
    static void CountAd(const std::vector<int>& fs);
    static SongList OpenOwedChest(const std::string& placement);  // gives its songs, for good
    static void MarkOwedChestOpened(const std::vector<int>& fs);
    static int NextStep(const std::vector<int>& fs);  // after the owed or last opened one

    // Locked songs that one video would open: of the home screen's tab first, then of the whole catalogue.
    static SongList FindRewardSong(int limit);
    static SongList FindRewardSongFromPool(const SongList& pool, int limit);
};

}  // namespace game
