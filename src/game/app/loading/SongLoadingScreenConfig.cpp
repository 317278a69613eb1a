/*
 * Hands the remotely configured icons to the views of the song loading screen, matched by
 * position. Init has to come before the first enabling to have an effect, because both set the
 * same flag.
 */
#include "game/app/loading/SongLoadingScreenConfig.h"

#include "game/app/loading/LoadingIconView.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/remote/MenuSettings.h"
#include "game/player/GlobalService.h"

namespace game {
namespace {

const std::vector<LoadingIconConfig>& ConfiguredIcons() {
    return ConfigManager::Instance().GameConfigsFrb().loadingScreenConfig.icons;
}

}  // namespace

void SongLoadingScreenConfig::OnEnabled() {
    if (!std::exchange(hasInit, true)) GlobalService::Instance().CheckRandomLoadingIcon();
}

void SongLoadingScreenConfig::Init() {
    if (std::exchange(hasInit, true)) return;
    const std::vector<LoadingIconConfig>& icons = ConfiguredIcons();
    // Stops at the end of the shorter list, and skips views that are not set.
    for (std::size_t i = 0; i < std::min(icons.size(), iconviews.size()); ++i) {
        if (iconviews[i]) iconviews[i]->Init(icons[i]);
    }
}

bool SongLoadingScreenConfig::IsImagesReady() {
    // With no icons configured this is true.
    return std::ranges::all_of(ConfiguredIcons(), LoadingIconView::HasPicture);
}

}  // namespace game
