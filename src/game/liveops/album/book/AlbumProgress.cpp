/*
 * Counts the artists in the player's collection whose sticker IsArtistEnough calls complete,
 * against the number of rows in the fragment table.
 */
#include "game/liveops/album/book/AlbumProgress.h"

#include "game/liveops/album/IArtistCollectionManager.h"

namespace game {

AlbumProgress AlbumProgress::Of(const IArtistCollectionManager& manager) {
    AlbumProgress progress{0, static_cast<int>(manager.ArtistFragmentConfigArray().size())};
    for (const auto& [artist, fragments] : manager.GetAllArtistOwn())
        progress.complete += manager.IsArtistEnough(artist);
    return progress;
}

}  // namespace game
