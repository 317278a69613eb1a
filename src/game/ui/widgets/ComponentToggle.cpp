/*
 * Reads the seasonal switch once, on creation, and enables or disables the listed components to
 * match; empty entries are skipped, and a later change of the switch is not followed.
 */
#include "game/ui/widgets/ComponentToggle.h"

#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/kit/Singleton.h"

namespace game {

void ComponentToggle::OnCreated() {
    const bool isSeason = Singleton::FeatureConfig().SeasonalUIConfig.IsEnabled();
    for (const engine::Ref<engine::Component>& component : seasonalComponents) {
        if (component) component->SetEnabled(isSeason);
    }
}

}  // namespace game
