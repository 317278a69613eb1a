#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/liveops/spin/SongSpinAnalytic.h"
#include "game/liveops/spin/SongSpinCatalogController.h"
#include "game/liveops/spin/SongSpinFlowController.h"
#include "game/liveops/spin/SongSpinService.h"
#include "game/liveops/spin/SongSpinSignals.h"
#include "game/liveops/spin/entry/SongSpinNotificationCoordinator.h"
#include "game/liveops/spin/entry/SongSpinTimer.h"

namespace game {

// Puts the jukebox into the game's scope.
class SongSpinInstaller : public GameFeatureInstaller {
public:
    engine::Ref<CatalogConfig> _catalogConfig;

    bool CanInstall() const override { return Singleton::FeatureConfig().SongSpinConfig.IsEnabled(); }
    void Install(ContainerBuilder& builder) override {
        GameFeatureInstaller::Install(builder);
        DeclareSignal<TimerUpdatedSignal>(builder);
        DeclareSignal<SongSpinButtonClickedSignal>(builder);
        DeclareSignal<SongSpinResultRevealedSignal>(builder);
        builder.Register<SongSpinRepository>(Lifetime::Singleton);
        builder.Register<SongSpinCatalogController>(Lifetime::Singleton)
            .WithParameter(HandleFeatureCatalog::ForFeature(Singleton::FeatureConfig().SongSpinConfig, _catalogConfig));
        builder.RegisterEntryPoint<SongSpinTimer>();
        builder.Register<SongSpinNotificationCoordinator>(Lifetime::Singleton);
        builder.Register<SongSpinStateController>(Lifetime::Singleton);
        builder.Register<SongSpinFlowController>(Lifetime::Singleton);
        builder.RegisterEntryPoint<SongSpinAnalyticsListener>();
        builder.RegisterEntryPoint<SongSpinService>().AsSelf().As<ISongSpinAutoOpenProvider>();
    }
    DESCRIBED(SongSpinInstaller, _catalogConfig)
};

}  // namespace game
