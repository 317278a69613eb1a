#pragma once
#include "engine/base/OrderedMap.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongConfigType.h"

namespace game {

// What is known of a song without its table.
struct ConfigSongDataSimple {
    int ID = 0;
    std::string songName, singerName;
    std::string genre;  // in lower case
    SongTypes songUnlockType = SongTypes::NONE;
    SongConfigType songConfigType = SongConfigType::Main;
    bool ignoreZrm = false;  // not to be looked for in the content service
    std::string singerID, zrmId, countryCode;

    ConfigSongDataSimple() = default;
    explicit ConfigSongDataSimple(const ConfigSongDataItem& song, SongConfigType table = SongConfigType::Main);
};

// Says of every song id in which table the song is. The first table that registers an id keeps it.
class ConfigSongDataSummary {
public:
    void Register(SongConfigType type, const SongList& songs);  // in place of what that kind of table had before
    void CleanSongType(SongConfigType type);
    void ClearData();

    SongPtr GetSongDataItem(int id) const;  // null when there is none
    bool isSongAvailable(int id) const;     // a song that only packs offer needs a pack that has it
    bool CheckSonglistAvailable(const std::vector<int>& ids) const;
    SongList ListSongDataByGenre(std::string_view genre, SongConfigType type) const;  // None: of all tables
    void SetIgnoreZrm(const std::vector<int>& ids);
    bool IsUsingZrm(int id) const;
    void RemoveSongFromMainList(int songId);

    engine::OrderedMap<int, ConfigSongDataSimple> listSongDataSimple;
    std::map<SongConfigType, std::vector<int>> TotalIDConfig;
};

}  // namespace game
