#pragma once
#include "game/content/SongData.h"

namespace game::zrm {

enum class Delimiter : int;

// A table of song parameters that replace the service's. One column is the song's id; cells are never quoted.
class SongReaderCSV {
public:
    SongReaderCSV(const std::string& text, Delimiter delimiter);  // throws for a table without ids

    // Merges the table's row for that song into its parameters. True when one that it had was replaced.
    bool ReplaceSongParam(const std::string& songId, SongParams& parameters) const;
    bool Has(const std::string& songId) const { return paramsById_.contains(songId); }
    int SongCount() const { return static_cast<int>(paramsById_.size()); }

    std::string Header, ContentHash;
    std::size_t ContentSize = 0;
    std::vector<std::string> ZrmSongIds;  // as they were read

private:
    std::map<std::string, std::vector<SongParam>> paramsById_;
};

}  // namespace game::zrm
