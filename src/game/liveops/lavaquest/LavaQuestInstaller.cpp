#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/liveops/content/FeatureCatalogs.h"
#include "game/liveops/lavaquest/LavaQuestService.h"

namespace game {

class LavaQuestInstaller : public GameFeatureInstaller {
public:
    engine::Ref<CatalogConfig> _catalogConfig;

    bool CanInstall() const override { return Singleton::FeatureConfig().LavaQuestConfig.IsEnabled(); }
    void Install(ContainerBuilder& builder) override {
        GameFeatureInstaller::Install(builder);
        builder.RegisterEntryPoint<LavaQuestService>().WithParameter(
            HandleFeatureCatalog::ForFeature(Singleton::FeatureConfig().LavaQuestConfig, _catalogConfig));
    }
    DESCRIBED(LavaQuestInstaller, _catalogConfig)
};

}  // namespace game
