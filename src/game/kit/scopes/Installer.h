#pragma once
#include "engine/scene/Asset.h"
#include "engine/scene/Component.h"
#include "game/kit/container/ContainerBuilder.h"

namespace game {

// Adds a feature's services to a scope.
class IInstaller {
public:
    virtual ~IInstaller() = default;
    virtual void Install(ContainerBuilder& builder) = 0;
};

// An installer that also hears when the scope is built and when it ends. Whoever overrides Install calls it, too.
class IRuvInstaller : public IInstaller {
public:
    void Install(ContainerBuilder& builder) override;
    virtual void OnContainerBuilt(Container&) {}
    virtual void OnDisposeCallBack(Container&) {}
};

// A plain object, a component, or an asset. Unused in the game.
class SceneInstaller : public IRuvInstaller {};
class MonoInstaller : public engine::Component, public IRuvInstaller {
public:
    DESCRIBED(MonoInstaller)
};
class ScriptableObjectInstaller : public engine::Asset, public IRuvInstaller {
public:
    DESCRIBED(ScriptableObjectInstaller)
};

// Finds installers in the enclosing scope: a scene gets those that features have put there for it.
class IInstallerResolver {
public:
    virtual ~IInstallerResolver() = default;
    virtual std::vector<IInstaller*> ResolveInstallers(Container& enclosing) = 0;
};

}  // namespace game
