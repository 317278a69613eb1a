#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/container/Injected.h"

namespace game {

namespace GameConst::ResourcesPath {
// The address of the panel that is known by this name, such as "HOME_TAB_PREFAB".
std::optional<std::string_view> Find(std::string_view name);
}  // namespace GameConst::ResourcesPath

// Makes a panel from its template when it is first asked for, and hands it to all who asked meanwhile.
class PrefabLoader : public engine::Component, public Injected<PrefabLoader> {
public:
    using Callback = engine::Delegate<void(engine::Entity*)>;  // null: it could not be loaded

    std::string PrefabPathName;          // see GameConst::ResourcesPath
    engine::Ref<engine::Entity> Parent;  // none: its own object
    std::vector<Callback> OnEndLoad;     // wait for the load that is under way

    void Construct(Container* resolver) { _resolver = resolver; }
    bool Load(const Callback& callback = {});  // false, and no call, when its name is not known
    bool isLoaded() const { return static_cast<bool>(target); }
    engine::Entity* Target() const { return target.Get(); }
    void TriggerCallback();
    DESCRIBED(PrefabLoader, PrefabPathName, Parent)

private:
    engine::Task<> LoadFrom(std::string path);
    void AddCallback(const Callback& callback);

    Container* _resolver = nullptr;
    engine::Ref<engine::Entity> target;
    bool loading = false;
};

}  // namespace game
