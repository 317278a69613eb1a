/*
 * Reports a load that lasts one frame and applies the scene's default theme, whichever id is asked
 * for.
 */
#include "game/themes/CosmeticController.h"

#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/themes/ThemeController.h"

namespace game {

bool CosmeticController::IsThemeValid(const std::string& themeID) const {
    return Singleton::GameInfo().CachedThemesInfo.Has(themeID);
}

void CosmeticController::StartLoad(const std::string&) {
    // A new start ends the load still under way, so its events do not come as well.
    if (loading_.run) loading_.End();
    themeProgress = themeSelectionProgress = 0;
    loading_ = StartStep(Load());
}

void CosmeticController::ApplyTheme(const std::string&) { dataTheme = defaultTheme; }
TileSet* CosmeticController::GetTileSet() const { return dataTheme ? dataTheme->GetTileSet() : nullptr; }

engine::Routine CosmeticController::Load() {
    // Listeners added right after StartLoad still hear both events.
    co_await engine::NextFrame();
    themeProgress = themeSelectionProgress = 1;
    OnProgress();
    OnFinish();
}

}  // namespace game
