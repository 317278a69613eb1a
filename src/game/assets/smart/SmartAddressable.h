#pragma once
#include "engine/base/Delegate.h"
#include "engine/scene/Assets.h"
#include "game/assets/smart/AssetReference.h"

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
        co_return co_await Answer<T>(Known(reference, &Load<T>), std::move(onComplete));
    }
    template <class T>
    static engine::Task<engine::Ref<T>> LoadAsset(std::string key, Callback<T> onComplete = {}) {
        return Answer<T>(Known(key, &Load<T>), std::move(onComplete));
    }
    template <class T>
    static engine::Task<engine::Ref<T>> LoadAssetWithLabel(std::string label) {  // its first T
        return Answer<T>(Known(label, &LoadFirst<T>), {});
    }
    static void UnloadAllAddressableAssets();  // but those that are still loading
    static engine::Task<bool> CheckIfContainKey(std::string key);

private:
    using Handle = engine::Task<engine::Ref<engine::Object>>;
    using Begin = Handle (*)(std::string name);
    struct Handles;
    static Handles& All();
    static bool IsMissing(const AssetReference& reference);
    static Handle Known(const AssetReference& reference, Begin begin);
    static Handle Known(const std::string& key, Begin begin);

    template <class T>
    static Handle Load(std::string name) {
        using Kind = std::conditional_t<std::is_base_of_v<engine::Asset, T>, engine::Asset, T>;  // of any record
        const engine::Ref<Kind> asset = co_await engine::TheAssets().LoadLater<Kind>(name);
        co_return engine::Ref<engine::Object>(asset.Get());
    }
    template <class T>
    static Handle LoadFirst(std::string label) {
        for (const std::string& path : engine::TheAssets().Labelled(label)) {
            const engine::Ref<engine::Object> asset = co_await Load<T>(path);
            if (dynamic_cast<T*>(asset.Get())) co_return asset;
            if (asset) engine::TheAssets().Release(*asset);
        }
        co_return nullptr;
    }
    template <class T>
    static engine::Task<engine::Ref<T>> Answer(Handle handle, Callback<T> onComplete) {
        const engine::Ref<engine::Object> loaded = co_await handle;
        const engine::Ref<T> asset = dynamic_cast<T*>(loaded.Get());
        if (onComplete) onComplete(asset);
        co_return asset;
    }
};

}  // namespace game
