#include "game/assets/moodchange/DynamicMoodchangeSoundModel.h"

#include "engine/scene/Assets.h"

namespace game {

engine::Task<bool> DynamicMoodchangeSoundModel::LoadCatalogIfNeeded() const {
    co_return !engine::TheAssets().Labelled(kLabel).empty();
}

}  // namespace game
