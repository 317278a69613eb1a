#pragma once
#include <variant>

#include "engine/base/events/Event.h"
#include "engine/time/Task.h"

namespace engine {
class Clip;
class Sprite;
class Template;
class Texture;
}  // namespace engine

namespace game {

class AssetBundle;

// Where a request may look, as a set of bits.
enum class R2_AssetLocation : int {
    Unknown = 0,
    Resources = 1,
    StreamingAssets = 2,
    Web = 4,
    AssetBundle = 8,
    Local = 32,
    WebCache = Local | Web,
    Updatable_Resources = WebCache | Resources,
    Updatable_StreamingAsset = WebCache | StreamingAssets,
};
constexpr bool Includes(R2_AssetLocation set, R2_AssetLocation one) {
    return (static_cast<int>(set) & static_cast<int>(one)) != 0;
}

enum class R2_ProcessStatus : int { Idle, Validate, Start, Download, Dependency, Wait4Retry, Error, Cancel, Complete };

// What relative links are appended to, for each source.
struct R2_CustomURL {
    std::string localPath, webPath, streamingAssetPath;
    std::string assetBundleFullURL, assetBundleGlobalPath;
    DESCRIBED(R2_CustomURL, localPath, webPath, streamingAssetPath, assetBundleFullURL, assetBundleGlobalPath)
};

using Bytes = std::vector<std::uint8_t>;
// Anything that a request can bring. R2_Type names the alternatives, in their order.
using R2_Data = std::variant<std::monostate, engine::Ref<engine::Texture>, engine::Ref<engine::Sprite>,
                             engine::Ref<engine::Template>, engine::Ref<engine::Clip>, std::string, Bytes,
                             std::shared_ptr<AssetBundle>>;
enum class R2_Type : std::size_t { None, Texture, Sprite, Template, Clip, Text, Bytes, AssetBundle };
std::string NameOf(R2_Type type);
bool IsPresent(const R2_Data& data);  // neither empty nor destroyed since

// A request of the general loader (Resources2): what to load from where, how far that is, and whom to tell. It ends
// exactly once, by completion or by an error, and never in the frame that made it.
class R2_Asset {
public:
    R2_Asset(std::string id, R2_AssetLocation where, R2_Type type)
        : assetId(std::move(id)), location(where), typeT(type) {}
    virtual ~R2_Asset() = default;

    const std::string assetId;  // the link
    const R2_AssetLocation location;
    const R2_Type typeT;
    std::string globalId;                      // requests that share one are loaded once, and get the same object
    std::function<bool(R2_Asset&)> validator;  // the request does not start before this returns true
    bool preferLocalContent = true;
    std::optional<R2_CustomURL> customURL;
    std::optional<std::string> hash128;    // names the content of a bundle from the web, which is downloaded once
    engine::Ref<engine::Texture> tempTex;  // a texture to load into

    bool validated = false;  // it has started, and can no longer be configured
    std::string url;         // where it looked last
    std::string error;
    R2_Data loadedData;

    R2_ProcessStatus status() const { return _status; }
    bool isProgress() const { return _status == R2_ProcessStatus::Download || _status == R2_ProcessStatus::Dependency; }
    bool isComplete() const { return _status == R2_ProcessStatus::Complete; }
    bool isError() const { return _status == R2_ProcessStatus::Error; }
    bool isDone() const { return _status >= R2_ProcessStatus::Error; }
    float progress() const { return _progress; }
    bool IsCached() const;  // it is in a bundle that needs no download
    int priority() const { return _priority + (IsCached() ? kCachedBonus : 0); }
    bool canStart() { return !validator || validator(*this); }
    engine::Task<> Done() const { return done_.Task(); }  // also after an error
    std::string ToString() const;

    // --- for the loader
    void TriggerOnStart();
    void TriggerOnProgress(float part);  // told at most every 0.02 s
    void WaitForDependencies() { _status = R2_ProcessStatus::Dependency; }
    void TriggerOnComplete(R2_Data loaded);
    void TriggerOnError(const std::string& message);

protected:
    bool MayConfigure() const;
    bool Allows(bool condition, const std::string& warning) const;
    virtual void TellComplete() = 0;
    template <class... A>
    void AddOnce(engine::Event<A...>& event, const engine::Delegate<void(A...)>& callback) {
        if (!callback || !MayConfigure()) return;
        event -= callback;
        event += callback;
    }
    int _priority = 0;
    engine::Event<float> _onProgress;
    engine::Event<const std::string&> _onError;

private:
    static constexpr int kCachedBonus = 1000;
    R2_ProcessStatus _status = R2_ProcessStatus::Idle;
    float _progress = 0;
    double _lastProgressTime = -1;
    engine::TaskSource<> done_;
};

// How a loaded T is handed over.
template <class T>
using R2_Result = std::conditional_t<
    std::is_same_v<T, std::string> || std::is_same_v<T, Bytes>, T,
    std::conditional_t<std::is_same_v<T, AssetBundle>, std::shared_ptr<AssetBundle>, engine::Ref<T>>>;

// A request for a Texture, Sprite, Template, Clip, std::string, Bytes or AssetBundle. Configure it in the frame that
// made it.
template <class T>
class R2_AssetT final : public R2_Asset {
public:
    using Result = R2_Result<T>;
    using OnComplete = engine::Delegate<void(const Result&)>;
    using OnError = engine::Delegate<void(const std::string&)>;
    using Cache = std::map<std::string, Result>;

    R2_AssetT(std::string id, R2_AssetLocation where)
        : R2_Asset(std::move(id), where, static_cast<R2_Type>(R2_Data(std::in_place_type<Result>).index())) {}

    Result dataT{};

    R2_AssetT& Set_OnComplete(const OnComplete& callback) { return AddOnce(_onCompleteT, callback), *this; }
    R2_AssetT& Set_OnError(const OnError& callback) { return AddOnce(_onError, callback), *this; }
    R2_AssetT& Set_OnProgress(const engine::Delegate<void(float)>& callback) {
        return AddOnce(_onProgress, callback), *this;
    }
    R2_AssetT& Set_Priority(int value) {
        if (MayConfigure()) _priority = value;
        return *this;
    }
    R2_AssetT& Set_Cache(std::shared_ptr<Cache> map, std::string id) {  // the result is entered there
        if (Allows(!cacheT, "CacheT already set!"))
            std::tie(cacheT, localId) = std::pair(std::move(map), std::move(id));
        return *this;
    }
    R2_AssetT& Set_CustomURL(R2_CustomURL paths) {
        if (Allows(!customURL, "customURL already set!")) customURL = std::move(paths);
        return *this;
    }
    R2_AssetT& Set_Hash128(std::string hash)
        requires std::is_same_v<T, AssetBundle>
    {
        if (Allows(Includes(location, R2_AssetLocation::Web),
                   "Something wrong, Set_Hash128 only valid for loading AssetBundles from the web!") &&
            Allows(!hash128, "Something wrong, hash128 already set!")) {
            hash128 = std::move(hash);
        }
        return *this;
    }
    R2_AssetT& Set_TargetTexture(engine::Ref<engine::Texture> texture)
        requires std::is_same_v<T, engine::Texture>
    {
        if (Allows(!tempTex, "Temp Texture has already created! Can not set!")) tempTex = texture;
        return *this;
    }
    R2_AssetT& PreferWebContent() {
        if (MayConfigure()) preferLocalContent = false;
        return *this;
    }

private:
    void TellComplete() override {
        dataT = std::get<Result>(loadedData);
        if (cacheT) cacheT->try_emplace(localId, dataT);
        _onCompleteT(dataT);
    }
    engine::Event<const Result&> _onCompleteT;
    std::shared_ptr<Cache> cacheT;
    std::string localId;
};

}  // namespace game
