#include "game/safemode/tabbyfray/assets/ResMgr.h"

#include "game/safemode/tabbyfray/core/MonoMgr.h"

namespace game::tabbyfray {

std::string ResMgr::KeyOf(const std::string& path, std::string_view type) {
    const auto colon = type.rfind(':');
    return path + "_" + std::string(colon == type.npos ? type : type.substr(colon + 1));
}

void ResMgr::Finish(ResInfo& info, const std::string& path, std::string_view type) {
    info.asset = engine::TheAssets().Keep(type, path);
    info.isLoaded = true;
    for (const Waiting& one : std::exchange(info.callBack, {})) {
        if (one.call && info.refCount > 0) one.call(info.asset.get());
    }
}

engine::Object* ResMgr::Load(const std::string& path, std::string_view type) {
    std::shared_ptr<ResInfo>& entry = resDic[KeyOf(path, type)];
    if (!entry) entry = std::make_shared<ResInfo>();
    const std::shared_ptr<ResInfo> info = entry;
    ++info->refCount;
    if (!info->isLoaded) Finish(*info, path, type);  // a load that is under way finds it done
    return info->asset.get();
}

void ResMgr::LoadAsync(const std::string& path, std::string_view type, Waiting waiting) {
    std::shared_ptr<ResInfo>& entry = resDic[KeyOf(path, type)];
    const bool isNew = !entry;
    if (isNew) entry = std::make_shared<ResInfo>();
    const std::shared_ptr<ResInfo> info = entry;
    ++info->refCount;
    if (info->isLoaded) {
        if (waiting.call) waiting.call(info->asset.get());
        return;
    }
    info->callBack.push_back(std::move(waiting));
    if (isNew) MonoMgr::Instance().Start(ReallyLoadAsync(info, path, std::string(type)));
}
engine::Routine ResMgr::ReallyLoadAsync(std::shared_ptr<ResInfo> info, std::string path, std::string type) {
    co_await engine::NextFrame();
    if (info->isLoaded) co_return;
    const auto& dic = Instance().resDic;
    const auto found = dic.find(KeyOf(path, type));
    if (found == dic.end() || found->second != info) co_return;  // unloaded while it was still loading
    Finish(*info, path, type);
    if (info->refCount == 0) Instance().Unload(path, type, info->isDel, {}, false);
}

void ResMgr::Unload(const std::string& path, std::string_view type, bool isDel, const engine::AnyDelegate& who,
                    bool isSub) {
    const auto found = resDic.find(KeyOf(path, type));
    if (found == resDic.end()) return;
    ResInfo& info = *found->second;
    if (isSub && --info.refCount < 0) { engine::LogError("引用计数小于0了，请检查使用和卸载是否配对执行"); }
    info.isDel = isDel;
    if (info.isLoaded && info.refCount == 0 && isDel) resDic.erase(found);
    else if (!info.isLoaded) std::erase_if(info.callBack, [&](const Waiting& one) { return one.who == who; });
}

engine::Routine ResMgr::CallWhenGone(engine::Delegate<void()> callBack) {
    co_await engine::NextFrame();  // unused assets are released at the end of a frame
    if (callBack) callBack();
}
void ResMgr::UnloadUnusedAssets(const engine::Delegate<void()>& callBack) {
    std::erase_if(resDic, [](const auto& one) { return one.second->refCount == 0; });
    MonoMgr::Instance().Start(CallWhenGone(callBack));
}
void ResMgr::ClearDic(const engine::Delegate<void()>& callBack) {
    resDic.clear();
    MonoMgr::Instance().Start(CallWhenGone(callBack));
}

}  // namespace game::tabbyfray
