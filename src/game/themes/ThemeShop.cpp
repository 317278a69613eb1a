#include "game/themes/ThemeShop.h"

#include "engine/base/PerRun.h"
#include "game/gameplay/tiles/TileStart.h"

namespace game {

std::string& ThemeShop::CurrentThemeID() {
    static const engine::PerRun<std::string> id;
    return *id;
}

}  // namespace game
