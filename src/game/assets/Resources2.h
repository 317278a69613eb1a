#pragma once
#include "engine/time/Task.h"

namespace engine {
class Texture;
}

namespace game {

// Loads pictures beside the frames. The answer always comes with a later one.
struct Resources2 {
    // Without texture and error: it was there, but is no picture.
    struct LoadedTexture {
        engine::Ref<engine::Texture> texture;  // the caller's, to keep or destroy
        std::string error;
    };
    static engine::Task<LoadedTexture> Load_Local(std::string fullPath);
    // Fetched once, and from then on read from the data folder.
    static engine::Task<LoadedTexture> Load_WebCache(std::string url);
};

}  // namespace game
