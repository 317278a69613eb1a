// "do theme ID": puts a theme on before the first tap, whether or not the shop has a card for it.
#include "engine/host/ScriptCommands.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/loading/ThemeLoaders.h"
#include "game/themes/shop/ThemeShop.h"

namespace game {
namespace {

void WearTheme(std::span<const std::string> words) {
    const engine::Ref cosmetics = engine::TheWorld().FindAny<CosmeticController>();
    if (words.size() != 1 || !cosmetics) throw std::runtime_error("theme ID, in a play");
    const std::string id = words[0];
    const auto wear = [cosmetics](IThemeLoader& loader) {
        ThemeShop::themeSelected() = ThemeIdOf(loader.ThemeAddress);
        cosmetics->ApplyTheme(&loader, ThemeShop::themeSelected(), false);
        GamePlayCore::Instance().ReloadTileSet();
    };
    cosmetics->StartLoad(id, wear, {}, {});
    engine::ScriptWaitsUntil("the theme is not worn", 20, [id] { return ThemeShop::themeSelected() == id; });
}
AT_LOAD(engine::AddScriptCommand("theme", &WearTheme));

}  // namespace
}  // namespace game
