#pragma once
#include "engine/time/Task.h"

namespace game {

// The catalogue of the sets of mood sounds: those that the resources label so.
class DynamicMoodchangeSoundModel {
public:
    static constexpr std::string_view kLabel = "MoodchangeSound";
    engine::Task<bool> LoadCatalogIfNeeded() const;  // whether there is one
};

}  // namespace game
