#pragma once
#include "engine/scene/Asset.h"
#include "platform/addressables/BundleCache.h"
#include "platform/addressables/LoadHandle.h"

namespace platform {

// What a list of keys means: the assets of the first key, of any, or of every one.
enum class MergeMode : std::uint8_t { UseFirst, Union, Intersection };

// What is to be loaded.
struct AssetQuery {
    template <class T>
    static AssetQuery First(std::string key) {
        using Kind = std::conditional_t<std::is_base_of_v<engine::Asset, T>, engine::Asset, T>;
        const auto accepts = [](engine::Object& asset) { return dynamic_cast<T*>(&asset) != nullptr; };
        return {{std::move(key)}, engine::NameOf<T>(), engine::NameOf<Kind>(), accepts};
    }
    template <class T>
    static AssetQuery All(std::vector<std::string> keys, MergeMode mode = MergeMode::Union) {
        AssetQuery query = First<T>("");
        query.keys = std::move(keys);
        query.mode = mode;
        query.isList = true;
        return query;
    }

    std::vector<std::string> keys;
    std::string_view type, kind;  // records of all types are one kind of file
    bool (*accepts)(engine::Object& asset);
    MergeMode mode = MergeMode::UseFirst;
    bool isList = false;
};

// Assets by key, wherever they lie: in the game, or in bundles on a server. Catalogues say what a key means, later ones
// before earlier ones: an address, else a label. Any other key is a path of the resources.
//
//     const LoadHandle handle = TheAddressables().LoadAssetAsync<engine::Sprite>("avatar_1");
//     co_await handle.Completion();
//     image->sprite = handle.Result<engine::Sprite>();   // until handle.Release()
class Addressables {
public:
    // --- catalogues. The game's own is there from the first question on.
    bool LoadBuiltInCatalog();
    // Without an answer that is a catalogue, or one within four seconds, the copy from the last time will do.
    engine::Task<bool> LoadContentCatalog(std::string url, engine::CancelToken token = {});
    engine::Task<std::vector<std::string>> CheckForCatalogUpdates();  // those worth loading again
    std::vector<ResourceLocation> Locate(const std::string& key);

    // --- assets; a load ends with a later frame, unless it joins one that has ended
    LoadHandle Load(AssetQuery query);
    template <class T>
    LoadHandle LoadAssetAsync(std::string key) {
        return Load(AssetQuery::First<T>(std::move(key)));
    }
    std::size_t LiveHandles() const;  // loads that somebody holds

    // --- bundles
    engine::Task<bool> DownloadDependencies(std::string key);
    void CleanBundleCache();  // of those that no catalogue names

private:
    using Answer = std::optional<Catalog>;
    using LoadRef = std::shared_ptr<LoadHandle::Load>;
    std::vector<ResourceLocation> Locate(const AssetQuery& query);
    engine::Task<> Run(LoadRef load, AssetQuery query, engine::CancelToken token);
    engine::Routine OpenBundles(LoadRef load, std::vector<ResourceLocation> locations);
    static engine::Routine ReadAssets(LoadRef load, AssetQuery query, std::vector<ResourceLocation> locations);

    std::vector<Catalog> catalogs_;                      // the latest first
    std::map<std::string, engine::Task<Answer>> asked_;  // by address: who asks meanwhile joins
    std::optional<bool> hasBuiltIn_;
    BundleCache bundles_;
    std::vector<LoadHandle> handles_;
};

Addressables& TheAddressables();

}  // namespace platform
