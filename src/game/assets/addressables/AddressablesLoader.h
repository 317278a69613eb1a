#pragma once
#include <variant>

#include "game/assets/addressables/AddressablesLabel.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/signals/Listener.h"
#include "platform/addressables/Addressables.h"

namespace game {

struct Message;

// The game's way to addressable assets. It holds what it has loaded: until the player leaves the play that it was
// loaded in, and otherwise for the run. Nothing fails but by a callback, and any callback may be missing.
//
//     const auto popup = co_await Singleton::AddressablesLoader().LoadAsset<engine::Template>("MessagePopup");
class AddressablesLoader : public Listener {
public:
    template <class... A>
    using Callback = engine::Delegate<void(A...)>;
    template <class T>
    using List = std::vector<platform::Addressed<T>>;
    using Key = std::variant<AddressablesLabel, std::string>;  // a label, or an address

    // --- the start: with the server's catalogue, or else the game's own alone
    void Initialize();  // once; further calls do nothing
    bool IsInitialized() const { return _isInitialized; }
    engine::Task<> AsyncWaitForInitialization();  // also ends when there is no catalogue at all
    void LoadFallbackCatalogs();

    // --- more catalogues. Those who ask for one that is on its way join it; one that failed is tried again.
    static std::string GetCatalogUrl(std::string_view catalogName);  // empty without a name
    engine::Task<> EnsureFeatureCatalogLoadedAsync(std::string featureName, std::string catalogName,
                                                   engine::CancelToken token = {});
    // Without `releaseOnTimeout`, a catalogue that comes after the time-out still counts.
    engine::Task<bool> LoadCatalog(const std::string& url, float timeout, bool releaseOnTimeout);
    bool IsCatalogLoaded(const std::string& catalogUrl) const { return _loadedCatalogUrls.contains(catalogUrl); }
    engine::Task<> CheckForCatalogUpdates();

    // --- assets. Exactly one of onComplete and onFailed is called; the token ends only the wait and its time-out.
    template <class T>
    engine::Task<> LoadAssetAsync(const Key& key, Callback<engine::Ref<T>> onComplete, Callback<> onFailed = {},
                                  Callback<float> onProgress = {}, engine::CancelToken token = {}) {
        const auto deliver = [onComplete](const platform::LoadHandle& handle) {
            if (onComplete) onComplete(handle.Result<T>());
        };
        return Load(platform::AssetQuery::First<T>(TextOf(key)), {{}, deliver, onFailed, onProgress}, token);
    }
    template <class T>
    engine::Task<engine::Ref<T>> LoadAsset(const Key& key) {  // without callbacks; null after a failure
        const engine::TaskSource<engine::Ref<T>> loaded;
        LoadAssetAsync<T>(
            key, [loaded](engine::Ref<T> asset) { loaded.Complete(asset); }, [loaded] { loaded.Complete(nullptr); });
        return loaded.Task();
    }
    template <class T>
    engine::Task<> LoadAssetsAsync(const Key& key, Callback<engine::Ref<T>> onEachAssetLoaded,
                                   Callback<const List<T>&> onComplete, Callback<> onFailed = {},
                                   Callback<float> onProgress = {}, engine::CancelToken token = {}) {
        return LoadAssetsAsync<T>({TextOf(key)}, platform::MergeMode::Union, onEachAssetLoaded, onComplete, onFailed,
                                  onProgress, token);
    }
    template <class T>
    engine::Task<> LoadAssetsAsync(std::vector<std::string> keys, platform::MergeMode mode,
                                   Callback<engine::Ref<T>> onEachAssetLoaded, Callback<const List<T>&> onComplete,
                                   Callback<> onFailed = {}, Callback<float> onProgress = {},
                                   engine::CancelToken token = {}) {
        const auto each = [onEachAssetLoaded](engine::Object* asset) {
            if (onEachAssetLoaded) onEachAssetLoaded(dynamic_cast<T*>(asset));
        };
        const auto deliver = [onComplete](const platform::LoadHandle& handle) {
            List<T> all;
            for (const auto& [address, asset] : handle.Assets())
                all.push_back({address, dynamic_cast<T*>(asset.Get())});
            if (onComplete) onComplete(all);
        };
        return Load(platform::AssetQuery::All<T>(std::move(keys), mode), {each, deliver, onFailed, onProgress}, token);
    }

    // These let go only of assets that were loaded one by one, not as a list.
    void Release(const engine::Object& loadedObject);
    void Release(std::string_view objectName);
    void ReleaseAllHandles();
    std::size_t InUseCount() const { return _inUsedHandles.size(); }
    std::size_t GameplayOnlyCount() const { return _gameplayOnlyHandles.size(); }

    // --- bundles
    engine::Task<> PreDownloadDependencies(std::string key, Callback<> onComplete = {}, Callback<> onFailed = {});
    void CheckResourcesAvailability(const std::string& key,
                                    Callback<const std::vector<platform::ResourceLocation>&> onComplete,
                                    Callback<> onFailed = {});
    engine::Task<> CleanUnusedBundleCaches();

    DESCRIBED(AddressablesLoader, _labelsDictionary, _assetLoadTimeout)

private:
    using Handles = std::vector<platform::LoadHandle>;
    struct Callbacks {
        Callback<engine::Object*> onEach;
        Callback<const platform::LoadHandle&> onComplete;
        Callback<> onFailed;
        Callback<float> onProgress;
    };

    void OnEnabled() override;
    void OnDestroyed() override;
    void OnSceneLoaded(const Message& message);

    engine::Task<> LoadMainCatalog();
    void OnInitialized();
    engine::Task<> LoadFeatureCatalogInternalAsync(std::string feature, std::string catalogUrl);
    engine::Task<> LoadCatalogInternal(std::string url, float timeout, bool releaseOnTimeout,
                                       engine::TaskSource<bool> source);

    std::string TextOf(const Key& key) const;  // empty for a label that is not listed
    engine::Task<> Load(platform::AssetQuery query, Callbacks callbacks, engine::CancelToken token);
    engine::Task<> Follow(platform::LoadHandle handle, Callbacks callbacks, engine::CancelToken timeOut);
    void OnAssetLoaded(const platform::LoadHandle& handle, const Callbacks& callbacks);
    void ReleaseSingles(engine::FunctionRef<bool(const platform::Addressed<engine::Object>&)> isMeant);

    std::map<AddressablesLabel, std::string> _labelsDictionary;  // what catalogues call them
    float _assetLoadTimeout = 20;                                // seconds of the game's time
    Handles _inUsedHandles, _gameplayOnlyHandles;
    Scenes _currentScene = Scenes::IntroScene;
    bool _isStarted = false, _isInitialized = false, _hasNoCatalog = false;
    std::set<std::string> _loadedFeatureCatalogs;  // names in lower case, as in the next member
    std::map<std::string, engine::Task<>> _featureCatalogLoadTcs;
    std::map<std::string, engine::TaskSource<bool>> _catalogLoadSources;
    std::set<std::string> _loadedCatalogUrls;
};

}  // namespace game
