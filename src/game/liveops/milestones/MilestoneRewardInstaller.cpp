#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/liveops/milestones/MilestoneRewardAnalytics.h"
#include "game/liveops/milestones/MilestoneRewardService.h"
#include "game/liveops/milestones/MilestoneRewardUIConfig.h"

namespace game {

static const auto& Flag() { return Singleton::FeatureConfig().MilestoneRewardConfig; }

// Puts the lanterns of the day into the game's scope, when there is a network to ask for the time.
class MilestoneRewardInstaller : public GameFeatureInstaller {
public:
    engine::Ref<MilestoneRewardUIConfig> _uiConfig;
    engine::Ref<CatalogConfig> _catalogConfig;

    bool CanInstall() const override { return Flag().IsEnabled() && DeviceUtils::HasInternet(); }

    // Plays fire this one whether or not somebody counts their songs.
    bool TryInstall(ContainerBuilder& builder) override {
        DeclareSignal<MilestoneRewardSongStartedSignal>(builder);
        return GameFeatureInstaller::TryInstall(builder);
    }

    void Install(ContainerBuilder& builder) override {
        GameFeatureInstaller::Install(builder);
        DeclareSignal<MilestoneRewardStateChangedSignal>(builder);
        DeclareSignal<MilestoneRewardClaimSignal>(builder);
        DeclareSignal<MilestoneRewardBannerClickSignal>(builder);
        DeclareSignal<MilestoneRewardUnlockSignal>(builder);
        DeclareSignal<MilestoneRewardClaimedEventSignal>(builder);
        DeclareSignal<MilestoneRewardFirstStartSignal>(builder);
        builder.Register<MilestoneRewardModel>(Lifetime::Singleton);
        builder.RegisterEntryPoint<MilestoneRewardAnalytics>();
        builder.RegisterEntryPoint<MilestoneRewardService>().WithParameter(
            HandleFeatureCatalog::ForFeature(Flag(), _catalogConfig));
        if (_uiConfig) builder.RegisterInstance(*_uiConfig);
    }
    DESCRIBED(MilestoneRewardInstaller, _uiConfig, _catalogConfig)
};

}  // namespace game
