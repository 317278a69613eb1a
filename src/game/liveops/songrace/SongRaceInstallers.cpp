#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/liveops/songrace/SongRaceCatalogController.h"
#include "game/liveops/songrace/SongRaceManager.h"
#include "game/liveops/songrace/SongRaceModel.h"
#include "game/liveops/songrace/SongRaceService.h"
#include "game/liveops/songrace/SongRaceSignals.h"
#include "game/liveops/songrace/entry/SongRaceBanner.h"
#include "game/liveops/songrace/entry/SongRaceProgressBanner.h"
#include "game/liveops/songrace/screens/SongRaceReviveCountDown.h"

namespace game {

enum class InstallerType : int { Fake = 0, Real = 1 };  // a build without races has the fake one
DESCRIBED_ENUM(InstallerType, Fake, Real)

// Puts the song race into the game's scope, or an empty one while the feature is off.
class SongRaceGlobalInstaller : public GameFeatureInstaller {
public:
    InstallerType _installerType = InstallerType::Fake;
    engine::Ref<SongRaceReviveCountDown> _songRaceReviveCountDown;
    engine::Ref<CatalogConfig> _catalogConfig;

    bool CanInstall() const override { return true; }
    void Install(ContainerBuilder& builder) override {
        DeclareSignal<SongRaceStartEvent>(builder);
        DeclareSignal<SongRaceEndEvent>(builder);
        DeclareSignal<SongRaceCoolDownCompleteEvent>(builder);
        DeclareSignal<SongRaceReceiveRewardEvent>(builder);
        DeclareSignal<SongRaceRefreshSongListEvent>(builder);
        DeclareSignal<SongRaceCheckLooseWinSignal>(builder);
        GameFeatureInstaller::Install(builder);
        isReal_ = _installerType == InstallerType::Real && Feature().IsEnabled();
        if (!isReal_) {
            builder.Register<EmptySongRaceManager>(Lifetime::Scoped).As<ISongRaceManager>();
            return;
        }
        builder.Register<SongRaceModel>(Lifetime::Singleton).As<ISongRaceModel>();
        builder.Register<SongRaceService>(Lifetime::Singleton);
        builder.Register<SongRaceCatalogController>(Lifetime::Singleton)
            .WithParameter(HandleFeatureCatalog::ForFeature(Feature(), _catalogConfig));
        builder.Register<SongRaceManager>(Lifetime::Singleton).As<ISongRaceManager>();
    }
    void OnContainerBuilt(Container& scope) override {
        if (!isReal_) return SongRaceAnalytics::ResetUserProperty();
        SongRaceAnalytics::Admit();
        scope.Resolve<ISongRaceManager>();  // its constructor registers it with the service
        scope.Resolve<SongRaceService>().Initialize(_songRaceReviveCountDown);
    }
    DESCRIBED(SongRaceGlobalInstaller, _installerType, _songRaceReviveCountDown, _catalogConfig)

private:
    static const game::Feature<SongRaceConfig>& Feature() { return Singleton::FeatureConfig().SongRace; }
    bool isReal_ = false;
};

// Gives a scene's song lists the race's two cards.
class SongRaceSceneSpecificInstaller : public ScriptableObjectInstaller {
public:
    engine::Ref<SongRaceBanner> _songRaceBanner;
    engine::Ref<SongRaceProgressBanner> _songRaceProgressBanner;

    void Install(ContainerBuilder& builder) override {
        ScriptableObjectInstaller::Install(builder);
        builder.RegisterInstance(*_songRaceBanner);
        builder.RegisterInstance(*_songRaceProgressBanner);
    }
    DESCRIBED(SongRaceSceneSpecificInstaller, _songRaceBanner, _songRaceProgressBanner)
};

}  // namespace game
