#include "game/songs/rows/SongCovers.h"

#include "engine/base/Text.h"
#include "game/kit/logging/LogV2.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/genres/GenreController.h"

namespace game {

void CheckValidSongCover(ConfigSongDataItem& song, std::string_view genre) {
    if (!engine::Trim(song.coverUrl).empty() || engine::Trim(genre).empty()) return;
    for (const GenreConfigInfo& info : GenreController::SortedGenre()) {
        if (!engine::SameInAnyCase(info.genre, genre)) continue;
        LogV2::Log("coverUrl: " + song.coverUrl + ", genre: " + info.songCover);
        song.coverUrl = info.songCover;
        song.squareCover = info.iconPath;
        return;
    }
}

}  // namespace game
