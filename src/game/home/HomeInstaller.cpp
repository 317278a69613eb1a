#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/home/bars/BottomBarSignals.h"
#include "game/home/list/HomeListSignals.h"
#include "game/kit/Singleton.h"
#include "game/kit/scopes/Installer.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/player/GlobalService.h"
#include "game/result/AfterPlay.h"
#include "game/result/list/ResultSongList.h"
#include "game/songs/filters/SongFilterStrategies.h"

namespace game {
namespace {

void RegisterCustomCategories(ContainerBuilder& builder) {
    const auto& feature = Singleton::FeatureConfig().CustomSongCategory;
    if (!feature.IsEnabled() || GlobalService::CountSongStart() < feature.Config().SongStartRequirement) return;
    const auto has = [&](CustomSongCategory one) {
        return (static_cast<int>(feature.Config().CustomCategories) & static_cast<int>(one)) != 0;
    };
    if (has(CustomSongCategory::Suggested))
        builder.Register<SuggestedSongFilterStrategy>(Lifetime::Scoped).As<ISongFilterCache, ISongFilterStrategy>();
    if (has(CustomSongCategory::YourSong))
        builder.Register<YourSongFilterStrategy>(Lifetime::Scoped).As<ISongFilterCache, ISongFilterStrategy>();
}

}  // namespace

// What the scope of the home screen adds to the game's: the list's sources of songs, and the signals that stay at home.
class HomeInstaller : public MonoInstaller {
public:
    void Install(ContainerBuilder& builder) override {
        MonoInstaller::Install(builder);
        if (IsResultOnHome())
            builder.Register<ResultSongListController>(Lifetime::Scoped).As<IResultSongListController>();
        RegisterCustomCategories(builder);
        builder.Register<DefaultSongFilterStrategy>(Lifetime::Scoped).As<ISongFilterStrategy>().AsSelf();
        RegisterSignalBus(builder);
        DeclareSignal<SetupBottomBarSignal>(builder);
        DeclareSignal<BotItemTimerNotification>(builder);
        DeclareSignal<HomeSongListFilterSignal>(builder);
    }
    DESCRIBED(HomeInstaller)
};

}  // namespace game
