/*
 * Turns the described members of FeatureConfig into a list of name and feature pairs, so a feature
 * reaches callers of All() through its entry in the DESCRIBED list.
 */
#include "game/config/features/FeatureConfig.h"

#include "game/config/features/AdFeatures.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/JudgingFeatures.h"
#include "game/config/features/PlayFeatures.h"
#include "game/config/features/RewardFeatures.h"
#include "game/config/features/SafeModeFeatures.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/config/features/SongFeatures.h"
#include "game/config/features/ThemeFeatures.h"
#include "game/config/features/TileFeatures.h"

namespace game {

// Defaulted here because the includes above make the settings records complete types.
FeatureConfig::FeatureConfig() = default;

std::vector<std::pair<std::string_view, const AnyFeature*>> FeatureConfig::All() const {
    std::vector<std::pair<std::string_view, const AnyFeature*>> all;
    for (const engine::Member& member : engine::TypeOf<FeatureConfig>().fields) {
        // The cast from void* checks nothing, so a described member that is no AnyFeature would be
        // misread here.
        member.Read(this, [&](const void* one) { all.emplace_back(member.name, static_cast<const AnyFeature*>(one)); });
    }
    return all;
}

}  // namespace game
