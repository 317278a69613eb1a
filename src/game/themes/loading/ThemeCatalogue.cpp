#include "game/themes/loading/ThemeCatalogue.h"

#include "engine/scene/Assets.h"

namespace game {

const ThemeCatalogue& TheThemeCatalogue() {
    static engine::PerRun<engine::Ref<ThemeCatalogue>> catalogue;
    if (!*catalogue) *catalogue = engine::TheAssets().Load<ThemeCatalogue>("themes/catalogue");
    return **catalogue;
}

}  // namespace game
