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
// The sprite is shared with all who show this cover. When it is loaded already, the task is over at once.
engine::Task<LoadedCover> LoadCover(std::string url);
// The picture that the content service has fetched for a song or an artist; empty when there is none.
engine::Task<LoadedCover> LoadFetchedCover(std::string contentId);

}  // namespace game
