#pragma once
#include "engine/time/Task.h"

namespace engine {
class Sprite;
}

namespace game {

struct ConfigSongDataItem;

// A song without a cover takes that of its genre.
void CheckValidSongCover(ConfigSongDataItem& song, std::string_view genre);

// A cover, or why there is none. When the file arrived but is no picture, both are empty.
struct LoadedCover {
    engine::Ref<engine::Sprite> sprite;
    std::string error;
};
// Through the shared sprites: over at once when they have it.
engine::Task<LoadedCover> LoadCover(std::string url);
// The picture that the content service has fetched for a song or an artist; empty when there is none.
engine::Task<LoadedCover> LoadFetchedCover(std::string contentId);

}  // namespace game
