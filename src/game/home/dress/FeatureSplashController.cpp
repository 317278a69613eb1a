/*
 * On its first frame, and only with the splash feature on, copies up to two prefabs into their
 * containers.
 */
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/kit/Singleton.h"

namespace game {

// Puts further objects on the splash screen.
class FeatureSplashController : public engine::Component {
public:
    engine::Ref<engine::Entity> _idleObjectContainer, _bgEffectContainer;
    engine::Ref<engine::Entity> IdleObjectPrefab, BgEffectPrefab;
    DESCRIBED(FeatureSplashController, _idleObjectContainer, _bgEffectContainer, IdleObjectPrefab, BgEffectPrefab)

private:
    void OnFirstFrame() override {
        const auto& feature = Singleton::FeatureConfig().SplashScreenConfig;
        if (!feature.IsEnabled()) return;
        // The copies are activated explicitly, so a prefab may itself be inactive.
        if (IdleObjectPrefab) engine::Copy(*IdleObjectPrefab, _idleObjectContainer.Get()).SetActive(true);
        // The effect needs its own switch in the configuration as well as the feature.
        if (BgEffectPrefab && feature.Config().EnableEffect)
            engine::Copy(*BgEffectPrefab, _bgEffectContainer.Get()).SetActive(true);
    }
};

}  // namespace game
