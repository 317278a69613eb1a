#include "game/assets/smart/SmartAddressable.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"

namespace game {

struct SmartAddressable::Handles {
    std::map<std::string, Handle> _handleAssetReferences;
    std::map<std::string, Handle> _handleKeyStrings;  // of addresses and labels
};
SmartAddressable::Handles& SmartAddressable::All() {
    static engine::PerRun<Handles> handles;
    return *handles;
}

bool SmartAddressable::IsMissing(const AssetReference& reference) {
    if (reference.key.empty()) engine::LogError("AssetReference is null");
    return reference.key.empty();
}
SmartAddressable::Handle SmartAddressable::Known(const AssetReference& reference, Begin begin) {
    Handle& handle = All()._handleAssetReferences[reference.key];
    if (!handle) handle = begin(reference.key);
    return handle;
}
SmartAddressable::Handle SmartAddressable::Known(const std::string& key, Begin begin) {
    Handle& handle = All()._handleKeyStrings[key];
    if (!handle) handle = begin(key);
    return handle;
}

void SmartAddressable::UnloadAllAddressableAssets() {
    for (auto* handles : {&All()._handleAssetReferences, &All()._handleKeyStrings}) {
        std::erase_if(*handles, [](const auto& one) {
            const Handle& handle = one.second;
            if (!handle.Done()) return false;
            if (handle.Failed()) return true;
            if (const auto asset = handle.Result()) engine::TheAssets().Release(*asset);
            return true;
        });
    }
}

engine::Task<bool> SmartAddressable::CheckIfContainKey(std::string key) {
    const engine::Assets& assets = engine::TheAssets();
    co_return !assets.File(key, "").empty() || !assets.Labelled(key).empty();
}

}  // namespace game
