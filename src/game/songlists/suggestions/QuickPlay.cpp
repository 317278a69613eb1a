#include "game/songlists/suggestions/QuickPlay.h"

#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/suggestions/PlayOrder.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

SongList QuickPlaySongFilterStrategy::GetSongConfigs(const SongFilterContext& context) {
    const auto& table = ConfigManager::Instance().configSongData();
    if (!table) return {};
    SongList sorted = InPlayOrder(table->GetSongListFilter2(context.Key.empty() ? Key() : context.Key));
    if (std::ssize(sorted) > context.MaxFilteredSongCount)
        sorted.resize(static_cast<std::size_t>(std::max(0, context.MaxFilteredSongCount)));
    return sorted;
}

bool QuickPlayResultSongListController::IsWanted() {
    return Singleton::FeatureConfig().QuickPlayButton.IsEnabled() && GlobalService::Instance().CurrentSessionSongPlay();
}

bool QuickPlayResultSongListController::CanGetSongList() const { return GlobalService::Instance().cacheIsTutorialDone; }

SongList QuickPlayResultSongListController::GetSongList() {
    SongFilterContext context;
    context.MaxFilteredSongCount = static_cast<int>(suggestions::kCount);
    return QuickPlaySongFilterStrategy().GetSongConfigs(context);
}

bool QuickPlaySongSystemInstaller::CanInstall() const { return Singleton::FeatureConfig().QuickPlayButton.IsEnabled(); }

void QuickPlaySongSystemInstaller::Install(ContainerBuilder& builder) {
    GameFeatureInstaller::Install(builder);
    builder.Register<QuickPlaySongFilterStrategy>(Lifetime::Scoped).AsSelf().As<ISongFilterStrategy>();
}

void QuickPlayResultBottomBarVisualAdapter::OnFirstFrame() {
    _bottomBarVisualState->SetState(Singleton::FeatureConfig().QuickPlayButton.IsEnabled() ? 1 : 0);
}

}  // namespace game
