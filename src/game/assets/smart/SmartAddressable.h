#pragma once
#include "engine/base/events/Delegate.h"
#include "game/assets/smart/AssetReference.h"
#include "platform/addressables/Addressables.h"

namespace game {

// Loads each asset once, whoever asks for it and how often, and keeps it until all are unloaded. So it does with
// failures: those answer null.
class SmartAddressable {
public:
    template <class T>
    using Callback = engine::Delegate<void(engine::Ref<T>)>;

    template <class T>
    static engine::Task<engine::Ref<T>> LoadAsset(AssetReference reference, Callback<T> onComplete = {}) {
        if (IsMissing(reference)) co_return nullptr;
        co_return co_await Answer<T>(OfReference(platform::AssetQuery::First<T>(reference.key)), std::move(onComplete));
    }
    template <class T>
    static engine::Task<engine::Ref<T>> LoadAsset(std::string key, Callback<T> onComplete = {}) {
        return Answer<T>(OfKey(platform::AssetQuery::First<T>(std::move(key))), std::move(onComplete));
    }
    template <class T>
    static engine::Task<engine::Ref<T>> LoadAssetWithLabel(std::string label) {  // its first T
        return LoadAsset<T>(std::move(label));
    }
    static void UnloadAllAddressableAssets();  // loads that are still under way go on
    static engine::Task<bool> CheckIfContainKey(std::string key);

private:
    static bool IsMissing(const AssetReference& reference);
    static platform::LoadHandle OfReference(platform::AssetQuery query);
    static platform::LoadHandle OfKey(platform::AssetQuery query);

    template <class T>
    static engine::Task<engine::Ref<T>> Answer(platform::LoadHandle handle, Callback<T> onComplete) {
        co_await handle.Completion();
        const engine::Ref<T> asset = handle.Result<T>();
        if (onComplete) onComplete(asset);
        co_return asset;
    }
};

}  // namespace game
