#pragma once
#include <deque>

#include "engine/scene/Component.h"
#include "game/assets/requests/R2_Asset.h"

namespace game {

struct R2_Config {
    int maxLoaders = 5;         // requests of a lane that run at once; below 1, ten more start in every frame
    float timeOut = 30;         // seconds without a byte after which a download is given up
    float manifestTimeOut = 3;  // seconds until the copy of a list of bundles serves, if there is one
    R2_CustomURL urlConfig{.localPath = "WebCache",
                           .webPath = "",
                           .streamingAssetPath = "StreamingAssets",
                           .assetBundleFullURL = "",
                           .assetBundleGlobalPath = ""};
    DESCRIBED(R2_Config, maxLoaders, timeOut, manifestTimeOut, urlConfig)
};

// The general loader: brings pictures, sounds, texts and templates by their link, a few at a time and the most urgent
// first. The answer always comes with a later frame.
//
//     const auto request = Resources2::Load_WebCache<engine::Texture>(url);  // null for an empty link
//     request->globalId = url;
//     request->Set_OnComplete({this, &Card::Show}).Set_OnError({this, &Card::ShowDefault});
//     co_await request->Done();
//
// For a sprite of a web picture, ImageFactory::Load is shorter.
class Resources2 : public engine::Component {
public:
    template <class T>
    using Request = std::shared_ptr<R2_AssetT<T>>;

    static Resources2& Api();
    static bool IsAbsoluteURL(std::string_view url);
    R2_Config config;
    void SetConfig(R2_Config r2Config) { config = std::move(r2Config); }
    void ClearGlobalList() { map.clear(); }  // forgets what was loaded; what is under way still arrives
    std::size_t Running() const { return here_.running.size() + away_.running.size(); }

    template <class T>
    static Request<T> Load(std::string assetId, R2_AssetLocation location,
                           const typename R2_AssetT<T>::OnComplete& onComplete = {},
                           const typename R2_AssetT<T>::OnError& onError = {}) {
        if (!Accepts(assetId)) return nullptr;
        auto request = std::make_shared<R2_AssetT<T>>(std::move(assetId), location);
        request->Set_OnComplete(onComplete).Set_OnError(onError);
        Api().pending.push_back(request);
        return request;
    }
#define GAME_LOADS_FROM(name, location)                                                                \
    template <class T>                                                                                 \
    static Request<T> name(std::string link, const typename R2_AssetT<T>::OnComplete& onComplete = {}, \
                           const typename R2_AssetT<T>::OnError& onError = {}) {                       \
        return Load<T>(std::move(link), R2_AssetLocation::location, onComplete, onError);              \
    }
    GAME_LOADS_FROM(Load_Resources, Resources)
    GAME_LOADS_FROM(Load_StreamingAssets, StreamingAssets)
    GAME_LOADS_FROM(Load_Local, Local)
    GAME_LOADS_FROM(Load_AssetBundle, AssetBundle)  // "[group:]bundle[|asset[|sub-asset]]"
    GAME_LOADS_FROM(Load_Web, Web)
    GAME_LOADS_FROM(Load_WebCache, WebCache)  // fetched once, and from then on read from the data folder
    GAME_LOADS_FROM(Load_UpdatableResources, Updatable_Resources)
    GAME_LOADS_FROM(Load_UpdatableStreamingAssets, Updatable_StreamingAsset)
#undef GAME_LOADS_FROM

    // --- a texture that is the caller's, to keep or destroy
    struct LoadedTexture {
        engine::Ref<engine::Texture> texture;
        std::string error;
    };
    static engine::Task<LoadedTexture> Load_Local(std::string fullPath);
    static engine::Task<LoadedTexture> Load_WebCache(std::string url);

    DESCRIBED(Resources2, config)

private:
    using AnyRequest = std::shared_ptr<R2_Asset>;
    struct Loaded {
        std::string assetId;
        R2_Data data;
    };
    static bool Accepts(std::string& assetId);
    void OnFrame() override;
    struct Lane {
        std::deque<AnyRequest> queue;
        std::vector<engine::Task<>> running;
    };
    void Admit(AnyRequest request);
    void StartNext(Lane& lane);
    engine::Task<> Run(AnyRequest request);
    void Share(const R2_Asset& first);

    std::vector<AnyRequest> pending;              // still being configured, or held back by their validator
    Lane here_, away_;                            // what lies on the phone never waits for a place behind the network
    std::unordered_map<std::string, Loaded> map;  // by global id
    std::unordered_map<std::string, std::vector<AnyRequest>> loadingGlobalIds;  // the first loads, the others wait
};

// Configures the general loader from data, and points it at this build's bundles.
class Resource2Config : public engine::Component {
public:
    R2_Config Config;
    DESCRIBED(Resource2Config, Config)

private:
    void OnCreated() override;
};

}  // namespace game
