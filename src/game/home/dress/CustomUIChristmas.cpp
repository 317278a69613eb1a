#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/kit/Singleton.h"

namespace game {

// Shows its object in a season with "christmas" in its name, if that dresses the avatar.
class CustomUIChristmas : public engine::Component {
    DESCRIBED(CustomUIChristmas)
    void OnEnabled() override {
        const auto& feature = Singleton::FeatureConfig().SeasonalUIConfig;
        Owner().SetActive(feature.IsEnabled() && feature.Config().EnableAvatarFrame &&
                          feature.Config().Season.find("christmas") != std::string::npos);
    }
};

}  // namespace game
