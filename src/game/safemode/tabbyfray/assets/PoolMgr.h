#pragma once
#include <deque>

#include "engine/scene/Pool.h"
#include "engine/scene/Template.h"
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

// The copies of one template, kept below an object of their own while they rest.
class PoolData {
public:
    PoolData(const std::string& name, engine::Entity* root);
    engine::Entity& Pop();
    void Push(engine::Entity& obj);

private:
    engine::Ref<engine::Template> original_;
    engine::Pool copies_;
    engine::Ref<engine::Entity> rootObj;
};

// A plain object that is used again.
struct IPoolObject {
    virtual ~IPoolObject() = default;
    virtual void ResetInfo() = 0;  // called when it is given back
};
struct PoolObjectBase {
    virtual ~PoolObjectBase() = default;
};
template <class T>
struct PoolObject : PoolObjectBase {
    std::deque<std::shared_ptr<T>> poolObjs;
};

// Recycles scene objects by their template's address, which is also the name of each copy, and plain objects by type.
class PoolMgr : public BaseManager<PoolMgr> {
public:
    engine::Entity& GetObj(const std::string& name);  // the one longest in use when PoolObj allows no more
    void PushObj(engine::Entity& obj);                // a second time does nothing
    void ClearPool();                                 // forgets them all; those of a scene go with it

    template <class T>
    std::shared_ptr<T> GetObj(const std::string& nameSpace = {}) {
        auto& queue = Of<T>(nameSpace).poolObjs;
        if (queue.empty()) return std::make_shared<T>();
        const std::shared_ptr<T> first = queue.front();
        queue.pop_front();
        return first;
    }
    template <class T>
    void PushObj(const std::shared_ptr<T>& obj, const std::string& nameSpace = {}) {
        if (!obj) return;
        obj->ResetInfo();
        Of<T>(nameSpace).poolObjs.push_back(obj);
    }

private:
    PoolData& Of(const std::string& name);
    template <class T>
    PoolObject<T>& Of(const std::string& nameSpace) {
        auto& pool = poolObjectDic[nameSpace + "_" + std::string(engine::NameOf<T>())];
        if (!pool) pool = std::make_unique<PoolObject<T>>();
        return static_cast<PoolObject<T>&>(*pool);
    }
    std::map<std::string, PoolData> poolDic;
    std::map<std::string, std::unique_ptr<PoolObjectBase>> poolObjectDic;
    engine::Ref<engine::Entity> poolObj;  // parent of the objects that are not in use
};

}  // namespace game::tabbyfray
