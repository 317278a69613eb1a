#include "game/safemode/selector/ArcadeBanner.h"

#include "engine/scene/Entity.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SafeModeFeatures.h"
#include "game/kit/Singleton.h"

namespace game::safemode {

void ArcadeBanner::OnEnabled() {
    if (Singleton::FeatureConfig().SafeModeConfig.Config().SpamBypassType.empty()) Owner().SetActive(false);
}

}  // namespace game::safemode
