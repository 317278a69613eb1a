#pragma once
#include <limits>

#include "game/songs/ConfigSongDataItem.h"

namespace game {

class ConfigSongData;

struct SongFilterContext {
    std::string Key;  // the tab or genre that is asked for
    std::shared_ptr<game::ConfigSongData> ConfigSongData;
    SongList SongRecords;
    int MaxFilteredSongCount = std::numeric_limits<int>::max();  // not every filter keeps to it
};

// Makes of the song table the list that a tab or a part of the game shows.
class ISongFilterStrategy {
public:
    virtual ~ISongFilterStrategy() = default;
    virtual std::string Key() const = 0;  // names its tab; empty when it has none
    virtual int Order() const = 0;        // the place of its tab among the others
    // A list that may fill while home is open keeps its tab.
    virtual bool HasTabWhenEmpty() const { return true; }
    virtual SongList GetSongConfigs(const SongFilterContext& context) = 0;
};

// Keeps its last result until it is told that songs or player have changed.
class ISongFilterCache {
public:
    virtual ~ISongFilterCache() = default;
    virtual const SongList& CachedResult() const = 0;
    virtual void ClearCache() = 0;
};

}  // namespace game
