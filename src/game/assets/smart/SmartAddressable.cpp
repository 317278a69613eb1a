/*
 * Keeps one load handle per key, so that repeated requests share a load instead of starting
 * another. References and plain keys have separate maps, both filled through Known and both
 * emptied of finished loads by UnloadAllAddressableAssets.
 */
#include "game/assets/smart/SmartAddressable.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"

namespace game {
namespace {

using Handles = std::map<std::string, platform::LoadHandle>;
engine::PerRun<Handles> _handleAssetReferences;
engine::PerRun<Handles> _handleKeyStrings;  // loads by an address or a label

// The query needs at least one key, as front() is undefined on an empty list. The map copies that
// key before the query is moved into Load.
platform::LoadHandle Known(Handles& handles, platform::AssetQuery query) {
    platform::LoadHandle& handle = handles[query.keys.front()];
    if (!handle.IsValid()) handle = platform::TheAddressables().Load(std::move(query));
    return handle;
}

}  // namespace

bool SmartAddressable::IsMissing(const AssetReference& reference) {
    if (reference.key.empty()) engine::LogError("AssetReference is null");
    return reference.key.empty();
}
platform::LoadHandle SmartAddressable::OfReference(platform::AssetQuery query) {
    return Known(*_handleAssetReferences, std::move(query));
}
platform::LoadHandle SmartAddressable::OfKey(platform::AssetQuery query) {
    return Known(*_handleKeyStrings, std::move(query));
}

void SmartAddressable::UnloadAllAddressableAssets() {
    for (Handles* handles : {&*_handleAssetReferences, &*_handleKeyStrings}) {
        std::erase_if(*handles, [](const auto& one) {
            // A load still running is not released and keeps its entry.
            if (one.second.IsDone()) one.second.Release();
            return one.second.IsDone();
        });
    }
}

engine::Task<bool> SmartAddressable::CheckIfContainKey(std::string key) {
    co_return !platform::TheAddressables().Locate(key).empty();
}

}  // namespace game
