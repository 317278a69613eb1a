#pragma once
#include "engine/time/Task.h"

namespace game {

// Loads the sheet of albums.
class AlbumManager {
public:
    static engine::Task<bool> LoadAlbum();  // false when there is no new table; the old one stays
    static bool HasCached();
    static std::string GetAlbumUrl();
};

}  // namespace game
