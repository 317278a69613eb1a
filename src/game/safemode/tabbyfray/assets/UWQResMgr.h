#pragma once
#include "engine/web/WebRequest.h"
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game {
class AssetBundle;
}  // namespace game

namespace game::tabbyfray {

// Fetches a text, bytes, a picture or a bundle from an address of the web or a file. Nothing of a failure is logged.
// Unused in the game.
class UWQResMgr final : public SingletonAutoMono<UWQResMgr> {
public:
    using Bytes = std::vector<std::uint8_t>;
    using Bundle = std::shared_ptr<AssetBundle>;
    template <class T>
    using CallBackOf = std::type_identity_t<engine::Delegate<void(T)>>;

    template <class T>
        requires(std::is_same_v<T, std::string> || std::is_same_v<T, Bytes> || std::is_same_v<T, Bundle> ||
                 std::is_same_v<T, engine::Ref<engine::Texture>>)
    void LoadRes(const std::string& path, CallBackOf<T> callBack, const engine::Delegate<void()>& failCallBack) {
        Start(Load<T>(path, callBack, failCallBack));
    }
    DESCRIBED(UWQResMgr)

private:
    static void Read(const engine::WebRequest& answer, std::string& to);
    static void Read(const engine::WebRequest& answer, Bytes& to);
    static void Read(const engine::WebRequest& answer, Bundle& to);
    static void Read(const engine::WebRequest& answer, engine::Ref<engine::Texture>& to);
    template <class T>
    static engine::Routine Load(std::string path, engine::Delegate<void(T)> callBack,
                                engine::Delegate<void()> failCallBack) {
        const engine::WebRequestRef request = engine::WebRequest::Get(path);
        co_await request->Send();
        if (request->Succeeded()) {
            T loaded{};
            Read(*request, loaded);
            if (callBack) callBack(loaded);
        } else if (failCallBack) failCallBack();
    }
};

}  // namespace game::tabbyfray
