#pragma once
#include "engine/base/types/Ref.h"

namespace engine {
class Sprite;
class Texture;
}  // namespace engine

namespace game {

// Sprites of pictures that were loaded while the game runs: made once, shared by all who show them, and owned here
// together with their textures. An id is whatever its callers agree on, mostly the picture's address.
struct ImageFactory {
    static bool Contains(const std::string& id);
    static engine::Ref<engine::Sprite> GetWithoutCheck(const std::string& id);  // throws when there is none
    // The one that is kept, or a new one of this texture.
    static engine::Ref<engine::Sprite> TryGetSprite(const std::string& id, engine::Texture& texture);
    // Drops them all when they are more than the phone has room for.
    static void FlushMemory();

    // Covers of the content service that somebody is fetching, by their song's id there.
    static bool IsLoadingZrmCover(const std::string& id);
    static void AddToLoadingZrm(const std::string& id);
};

}  // namespace game
