/*
 * Forwards an asset reference or a plain key to SmartAddressable::LoadAsset, so that both are
 * loaded through the same interface and give the same task type.
 */
#pragma once
#include "game/assets/smart/SmartAddressable.h"

namespace game::AssetReferenceExtensions {

template <class T>
engine::Task<engine::Ref<T>> SmartLoad(const AssetReference& reference) {
    return SmartAddressable::LoadAsset<T>(reference);
}
template <class T>
engine::Task<engine::Ref<T>> SmartLoadAddressableWithThisKey(const std::string& key) {
    return SmartAddressable::LoadAsset<T>(key);
}

}  // namespace game::AssetReferenceExtensions
