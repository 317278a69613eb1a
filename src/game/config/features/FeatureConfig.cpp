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

FeatureConfig::FeatureConfig() = default;

void FeatureConfig::Each(engine::FunctionRef<void(std::string_view name, AnyFeature& feature)> visit) const {
    for (const engine::Member& member : engine::TypeOf<FeatureConfig>().fields) {
        if (member.type().fullName.starts_with("game::Feature<")) {
            member.Read(this, [&](const void* feature) {
                visit(member.name, *static_cast<AnyFeature*>(const_cast<void*>(feature)));
            });
        }
    }
}

std::vector<std::pair<std::string_view, const AnyFeature*>> FeatureConfig::All() const {
    std::vector<std::pair<std::string_view, const AnyFeature*>> all;
    Each([&](std::string_view name, const AnyFeature& feature) { all.emplace_back(name, &feature); });
    return all;
}

void FeatureConfig::OnEnabled() {
    if (remoteDecides) Each([](std::string_view, AnyFeature& feature) { feature.FollowRemote(); });
}

}  // namespace game
