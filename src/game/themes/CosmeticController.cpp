#include "game/themes/CosmeticController.h"

#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/themes/TileSet.h"

namespace game {

bool CosmeticController::IsThemeValid(const std::string& themeID) const {
    return Singleton::GameInfo().CachedThemesInfo.Has(themeID);
}

void CosmeticController::StartLoad(const std::string&) {
    if (loading_.run) loading_.End();
    themeProgress = 0;
    loading_ = StartStep(Load());
}

engine::Routine CosmeticController::Load() {
    co_await engine::NextFrame();
    themeProgress = 1;
    OnProgress();
    OnFinish();
}

}  // namespace game
