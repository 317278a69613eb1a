#pragma once
#include "engine/scene/Assets.h"
#include "game/assets/requests/R2_AssetUpdater.h"
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game {
class AssetBundle;
}  // namespace game

namespace game::tabbyfray {

// Loads assets by a folder's word and a name, and opens the bundles that came with the game.
class ABMgr final : public SingletonAutoMono<ABMgr> {
public:
    using CallBack = engine::Delegate<void(engine::Object*)>;
    template <class T>
    using CallBackOf = std::type_identity_t<engine::Delegate<void(engine::Ref<T>)>>;
    static constexpr const char* MainName = "ArtRes";
    static constexpr const char* PathUrl = "StreamingAssets/";  // a folder of the resources

    // Over frames, from the address "ArtRes/FOLDER/NAME". Without such an asset it gets none.
    template <class T>
    void LoadResAsync(const std::string& abName, const std::string& resName, CallBackOf<T> callBack) {
        Start(Load<T>(AddressOf(abName, resName), callBack));
    }
    static std::string AddressOf(const std::string& abName, const std::string& resName);
    static std::string GetCapitalizedABName(const std::string& abName);

    // --- bundles: each is opened once, after those that the main one says it depends on
    void LoadResAsync(const std::string& abName, const std::string& resName, R2_Type type, CallBack callBack);
    void LoadMainAB();
    void LoadDependencies(const std::string& abName);
    void UnloadAssetBundle(const std::string& abName);
    void UnloadAllAssetBundles();
    void UnLoadAB(const std::string& name, const engine::Delegate<void(bool)>& callBackResult);
    void ClearAB();
    static std::string GetBundleUrl(const std::string& bundleName) { return PathUrl + bundleName; }
    DESCRIBED(ABMgr)

private:
    template <class T>
    static engine::Routine Load(std::string address, engine::Delegate<void(engine::Ref<T>)> callBack) {
        const engine::Ref<T> asset = co_await engine::TheAssets().LoadLater<T>(address);
        if (callBack) callBack(asset);
    }
    static std::shared_ptr<AssetBundle> Open(const std::string& bundleName);
    bool OpenWithDependencies(const std::string& abName);
    static engine::Routine Make(std::shared_ptr<AssetBundle> bundle, std::string resName, R2_Type type,
                                CallBack callBack);

    std::shared_ptr<AssetBundle> mainAB;
    std::optional<std::map<std::string, std::vector<std::string>>> manifest;  // the bundles that each bundle depends on
    std::map<std::string, std::shared_ptr<AssetBundle>> abDic;
};

// The name under which the rest of the cat game knows ABMgr.
class ABResMgr : public BaseManager<ABResMgr> {
public:
    template <class T>
    void LoadResAsync(const std::string& abName, const std::string& resName, ABMgr::CallBackOf<T> callBack) {
        ABMgr::Instance().LoadResAsync<T>(abName, resName, callBack);
    }
};

}  // namespace game::tabbyfray
