#pragma once
#include "engine/time/Task.h"

namespace game {

// Loads the sheet of albums.
class AlbumManager {
public:
    static engine::Task<bool> LoadAlbum();  // false when there is no new table; the old one stays
    static engine::Task<bool> LoadFromResources();
    static bool ProcessAlbumData(std::string_view sheet);  // puts it in force, if it makes sense
    static bool HasCached();
    static std::string GetAlbumUrl();
};

}  // namespace game
