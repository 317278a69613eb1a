#pragma once

namespace game {

class IArtistCollectionManager;

// How many stickers of the album are complete.
struct AlbumProgress {
    int complete = 0, all = 0;
    static AlbumProgress Of(const IArtistCollectionManager& manager);
};

}  // namespace game
