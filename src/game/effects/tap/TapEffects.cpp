/*
 * Finds the template for a kind of tap effect, and holds the helpers that effects share for
 * delayed completion and for reading a tile from their input.
 */
#include "game/effects/tap/TapEffects.h"

#include "game/config/features/FeatureConfig.h"
#include "game/effects/tap/flash/SimpleTapEffect.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"

namespace game {

std::optional<TapEffectData> GameplayTapEffectConfig::TryGetTapEffect(TapEffectType type) const {
    const auto entry = TapEffectDict.find(type);
    if (entry == TapEffectDict.end()) {
        LogV2::LogWarning("[GameplayTapEffectConfig] Can't get tap effect " + engine::KeyToText(type));
        return std::nullopt;
    }
    if (!IsTapEffectPrefabEnable(entry->second.Prefab.Get())) return std::nullopt;
    return entry->second;
}

// Only templates of the simple flash depend on the switch; any other passes, and so does null,
// because the cast then yields null.
bool GameplayTapEffectConfig::IsTapEffectPrefabEnable(const GamePlayTapEffect* prefab) {
    return !dynamic_cast<const SimpleTapEffect*>(prefab) || Singleton::FeatureConfig().SimpleTapEffect.IsEnabled();
}

engine::Routine GamePlayTapEffect::CompleteAfter(engine::Wait wait) {
    co_await wait;
    Complete();
}

// Null both for another kind of input and for a null tile pointer.
TileBase* TileOf(const TapEffectInput& data) {
    auto* const* tile = std::get_if<TileBase*>(&data);
    return tile ? *tile : nullptr;
}

}  // namespace game
