#include "game/songlists/list/CellData.h"

#include "game/player/GlobalService.h"

namespace game {

using namespace engine;

SongPtr SongOf(const CellPtr& row) {
    const auto* card = dynamic_cast<const DataCellSong*>(row.get());
    return card ? card->configSongDataItem : nullptr;
}

CellList SongRowsOf(const SongList& songs, TypeCell type) {
    CellList rows;
    rows.reserve(songs.size());
    for (const SongPtr& song : songs) rows.push_back(std::make_shared<DataCellSong>(song, type));
    return rows;
}

int IndexOfSong(const CellList& rows, int songId) {
    const auto found =
        std::ranges::find_if(rows, [songId](const CellPtr& row) { return SongOf(row) && SongOf(row)->id == songId; });
    return found == rows.end() ? -1 : static_cast<int>(found - rows.begin());
}

}  // namespace game
