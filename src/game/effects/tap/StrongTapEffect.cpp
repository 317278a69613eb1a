/*
 * Lets the strong note's feature configuration decide whether the edge bursts are shown.
 */
#include "game/effects/tap/StrongTapEffect.h"

#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/kit/Singleton.h"

namespace game {

bool StrongTapEffect::IsShown() const { return Singleton::FeatureConfig().StrongNote.Config().IsEnableEffect; }

}  // namespace game
