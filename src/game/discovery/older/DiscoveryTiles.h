#pragma once
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/rows/BaseSearchScrollviewData.h"
#include "game/player/GlobalService.h"

namespace game {

class GenreDiscoveryScrollview : public BaseSearchScrollviewData<GenreDataModel> {
    DESCRIBED(GenreDiscoveryScrollview)
};

class DifficultyScrollView : public BaseSearchScrollviewData<DifficultyState> {
    DESCRIBED(DifficultyScrollView)
};

}  // namespace game
