#include "game/config/skins/CustomAssets.h"

#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ThemeFeatures.h"
#include "game/kit/Singleton.h"

namespace game {

using namespace engine;

engine::Table<engine::EnumName> NamesOf(CustomAssetKey) {
#define CUSTOM_ASSET_KEY(name, number) {#name, number},
    static constexpr EnumName names[] = {CUSTOM_ASSET_KEYS(CUSTOM_ASSET_KEY)};
#undef CUSTOM_ASSET_KEY
    return {names, std::size(names)};
}

const CustomAssetSo* CustomAssetConfig::GetCustomAssetSo() const {
    const auto [isEnabled, version] = Singleton::FeatureConfig().CustomAssetVersion.FetchConfigs();
    return (isEnabled && !version.UseNewCustomAsset ? OldCustomAssetSo : DefaultCustomAssetSo).Get();
}

const CustomAssetValue* CustomAssetConfig::Find(CustomAssetKey key) const {
    const CustomAssetSo* set = GetCustomAssetSo();
    return set && set->CustomAssetDictionary.contains(key) ? &set->CustomAssetDictionary.at(key) : nullptr;
}

}  // namespace game
