#include "game/safemode/tabbyfray/assets/PoolMgr.h"

#include "engine/scene/Assets.h"
#include "game/safemode/tabbyfray/assets/PoolObj.h"

namespace game::tabbyfray {
namespace {

std::size_t CapOf(const engine::Template& original) {
    if (const auto* cap = original.Root().Get<PoolObj>()) return std::max(1, cap->maxNum);
    engine::LogError("请为使用缓存池功能的预设体对象挂载PoolObj脚本 用于设置数量上限");
    return 1;
}

}  // namespace

PoolData::PoolData(const std::string& name, engine::Entity* root)
    : original_(engine::TheAssets().Load<engine::Template>(name)),
      copies_(CapOf(*original_)),
      rootObj(engine::Create(name, root)) {}

engine::Entity& PoolData::Pop() { return copies_.Take(original_->Root()); }

void PoolData::Push(engine::Entity& obj) {
    copies_.Return(obj);
    if (obj.OwnActive()) copies_.Add(original_->Root(), obj);  // made before the pools were cleared
    if (rootObj) obj.SetParent(rootObj.Get(), engine::Pose::KeepLocal);
}

PoolData& PoolMgr::Of(const std::string& name) {
    const auto found = poolDic.find(name);
    if (found != poolDic.end()) return found->second;
    if (!poolObj) poolObj = engine::Create("Pool");
    return poolDic.emplace(name, PoolData(name, poolObj.Get())).first->second;
}

engine::Entity& PoolMgr::GetObj(const std::string& name) {
    engine::Entity& obj = Of(name).Pop();
    obj.name = name;
    return obj;
}
void PoolMgr::PushObj(engine::Entity& obj) {
    if (obj.OwnActive()) Of(obj.name).Push(obj);
}
void PoolMgr::ClearPool() {
    poolDic.clear();
    poolObj = nullptr;
    poolObjectDic.clear();
}

}  // namespace game::tabbyfray
