#pragma once
#include "engine/time/Task.h"

namespace game {

class ConfigSongData;

// Loads the sheet with everything about each song.
class SongMetadataManager {
public:
    using Table = std::shared_ptr<ConfigSongData>;
    // Null when there is none at all. A sheet that has none of the `listed` songs is a bad one.
    static engine::Task<Table> LoadSongMetadata(std::vector<int> listed = {});
    // The songs to learn the game with; null when they cannot be had.
    static engine::Task<Table> LoadTutorialSongMetadata(std::string tutorialUrl);
    static std::string GetMainSongListUrl();
    static std::string GetLocalPath();  // where the sheet is kept; empty for the testers' sheet, which is not
    static bool HasInternetConnection();
    static bool HasValidURL(std::string_view url) { return url.starts_with("http"); }
    static Table ParseConfigSongData(std::string_view sheet);  // null for what makes no sense
    // There are two kinds of song sheets: the newer ones know cells by their column's name, not by their place.
    static bool HasNamedColumns(std::string_view sheet);
    static Table ReadAnySongSheet(std::string_view sheet);  // null without songs
};

}  // namespace game
