#include "game/themes/ThemeShop.h"

#include "engine/base/PerRun.h"
#include "game/tiles/start/TileStart.h"

namespace game {

std::string& ThemeShop::CurrentThemeID() {
    static const engine::PerRun<std::string> id;
    return *id;
}

}  // namespace game
