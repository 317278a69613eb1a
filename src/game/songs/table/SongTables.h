#pragma once
#include "engine/base/Prelude.h"

namespace game {

class ConfigArtistDiscovery;
class ConfigSongData;
class ConfigSongDataSummary;
class ConfigSongPack;
class ConfigSpecialSong;
struct ConfigSongDataItem;
enum class SongConfigType : int;

// The song tables in force; each is replaced as a whole. Null until the first one is loaded.
class SongTables {
public:
    using Table = std::shared_ptr<ConfigSongData>;

    const Table& configSongData() const { return main_; }  // the one that is meant by "the songs"
    void SetConfigSongData(Table table);                   // cleans it up first
    Table configTutorialSongData;
    const Table& configGenreSong() const { return genre_; }
    void SetConfigGenreSong(Table table);
    const Table& configOnlineSong() const { return online_; }
    void SetConfigOnlineSong(Table table);
    const Table& configSongShard() const { return shard_; }
    void SetConfigSongShard(Table table);
    std::shared_ptr<ConfigSongPack> configSongPack;
    std::shared_ptr<ConfigSpecialSong> configSpecialSong;
    std::shared_ptr<ConfigArtistDiscovery> configArtistDiscovery;

    ConfigSongDataSummary& Summary() const { return *summary_; }  // of all tables
    void ClearSongData();
    std::vector<std::shared_ptr<ConfigSongDataItem>> listSongsofOtherCountry;
    std::function<void(ConfigSongData&)> OnAfterMainSongDataProcessed;

    SongTables();

private:
    static void Install(Table& place, Table table, SongConfigType type);
    Table main_, genre_, online_, shard_;
    std::shared_ptr<ConfigSongDataSummary> summary_;
};

}  // namespace game
