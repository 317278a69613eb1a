#pragma once
#include "engine/scene/Assets.h"
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

// Assets by address, counted by those who hold them. One that nobody holds goes at once when the last to give it back
// says so, else with UnloadUnusedAssets.
class ResMgr : public BaseManager<ResMgr> {
public:
    using CallBack = engine::Delegate<void(engine::Object*)>;  // gets null when there is no such asset
    template <class T>
    using CallBackOf = std::type_identity_t<engine::Delegate<void(engine::Ref<T>)>>;

    template <class T>
    engine::Ref<T> Load(const std::string& path) {
        return dynamic_cast<T*>(Load(path, engine::NameOf<T>()));
    }
    template <class T>
    void LoadAsync(const std::string& path, CallBackOf<T> callBack) {
        LoadAsync(path, engine::NameOf<T>(), {callBack.Untyped(), [callBack](engine::Object* asset) {
                                                  if (callBack) callBack(dynamic_cast<T*>(asset));
                                              }});
    }
    void LoadAsync(const std::string& path, std::string_view type, const CallBack& callBack) {
        LoadAsync(path, type, {callBack.Untyped(), callBack});
    }

    template <class T>
    void UnloadAsset(const std::string& path, bool isDel = false, const CallBackOf<T>& callBack = {},
                     bool isSub = true) {
        Unload(path, engine::NameOf<T>(), isDel, callBack.Untyped(), isSub);
    }
    void UnloadAsset(const std::string& path, std::string_view type, bool isDel = false, const CallBack& callBack = {},
                     bool isSub = true) {
        Unload(path, type, isDel, callBack.Untyped(), isSub);
    }
    void UnloadUnusedAssets(const engine::Delegate<void()>& callBack);
    void ClearDic(const engine::Delegate<void()>& callBack);

    template <class T>
    int GetRefCount(const std::string& path) const {  // 0 for what was never loaded
        const auto found = resDic.find(KeyOf(path, engine::NameOf<T>()));
        return found == resDic.end() ? 0 : found->second->refCount;
    }

private:
    struct Waiting {
        engine::AnyDelegate who;
        CallBack call;
    };
    struct ResInfo {
        int refCount = 0;
        bool isLoaded = false, isDel = false;
        std::shared_ptr<engine::Object> asset;
        std::vector<Waiting> callBack;
    };
    static std::string KeyOf(const std::string& path, std::string_view type);
    engine::Object* Load(const std::string& path, std::string_view type);
    void LoadAsync(const std::string& path, std::string_view type, Waiting waiting);
    static engine::Routine ReallyLoadAsync(std::shared_ptr<ResInfo> info, std::string path, std::string type);
    static void Finish(ResInfo& info, const std::string& path, std::string_view type);
    void Unload(const std::string& path, std::string_view type, bool isDel, const engine::AnyDelegate& who, bool isSub);
    static engine::Routine CallWhenGone(engine::Delegate<void()> callBack);
    std::map<std::string, std::shared_ptr<ResInfo>> resDic;
};

}  // namespace game::tabbyfray
