#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace game::quillarc {

enum class LoadMode : int { FromUrl = 0, FromResources = 1 };
DESCRIBED_ENUM(LoadMode, FromUrl, FromResources)

// Reads the song list when its scene starts and announces it: a table of the server, or the built-in one when that is
// wanted or the server has none.
class SongListLoader final : public engine::Component {
public:
    LoadMode loadMode = LoadMode::FromUrl;
    std::string url = "https://content.noctavia.example/SongList/songlist.tsv";
    std::string resourcePath = "SongList/songlist";
    SongList Songs;

    void LoadFromResources();
    engine::Task<> DownloadSongList(std::string url);
    // Tab-separated, with the columns' names in the first line. Songs are added to those that are there.
    void ParseSongList(std::string_view rawData);
    static SongList Read(std::string_view rawData);

    static std::string GetCol(const std::vector<std::string>& cols, const std::map<std::string, std::size_t>& map,
                              const std::string& key);
    static int ParseInt(std::string_view text);
    static float ParseFloat(std::string_view text);
    static bool ParseBool(std::string_view text);
    DESCRIBED(SongListLoader, loadMode, url, resourcePath)

private:
    void OnFirstFrame() override;
};

}  // namespace game::quillarc
