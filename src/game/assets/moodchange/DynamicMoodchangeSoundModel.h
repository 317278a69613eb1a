#pragma once
#include "engine/time/Task.h"

namespace game {

// The catalogue of the sets of mood sounds: they are published apart from the game.
class DynamicMoodchangeSoundModel {
public:
    engine::Task<bool> LoadCatalogIfNeeded() const;  // whether there is one
};

}  // namespace game
