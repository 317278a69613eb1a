#pragma once
#include "engine/time/Task.h"

namespace game {

// A line of the ordered list: which song comes next, and from which level on.
struct CompactSongItem {
    int ID = 0;
    int LevelUnlock = 0;
    DESCRIBED(CompactSongItem, ID, LevelUnlock)
};
using CompactSongList = std::vector<CompactSongItem>;

// Loads the ordered list of the main songs.
class TheNewSongListManager {
public:
    // Those who ask while it is loading get the same one. Empty when there is none at all.
    static engine::Task<CompactSongList> LoadSongList();
    static std::string GetMainSongListUrl();
    static bool HasCached();  // there are main songs already

    // The address that developers have typed in.
    static bool IsUsingCustomSongListURL();
    static void SetUseCustomSongListURL(bool on);
    static std::string CustomSongListURL();
    static void SetCustomSongListURL(std::string url);
    static bool TryGetCustomSongUrlIfActiveAndValid(std::string& url);

private:
    static engine::Task<CompactSongList> Load();
};

}  // namespace game
