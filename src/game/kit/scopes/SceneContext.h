#pragma once
#include "game/kit/scopes/SceneLifetimeScope.h"

namespace game {

// Two forms of one list of installers: a component of the scene, and an asset.
class MonoInstallerResolver : public engine::Component, public IInstallerResolver {
public:
    DESCRIBED(MonoInstallerResolver)
};
class SOInstallerResolver : public engine::Asset, public IInstallerResolver {
public:
    DESCRIBED(SOInstallerResolver)
};

// Collects what a scene's scope installs: what the scene itself lists, and what features have put into the enclosing
// scope for it.
class SceneContext : public engine::Component {
public:
    static constexpr int kCreationOrder = -7000;

    engine::Ref<SceneLifetimeScope> sceneLifetimeScope;  // the one on the same object unless set
    std::vector<engine::Ref<MonoInstallerResolver>> monoInstallerResolvers;
    std::vector<engine::Ref<SOInstallerResolver>> soInstallerResolvers;
    std::vector<engine::Ref<MonoInstaller>> monoInstallers;
    std::vector<engine::Ref<ScriptableObjectInstaller>> scriptObjectInstallers;

    DESCRIBED(SceneContext, sceneLifetimeScope, monoInstallerResolvers, soInstallerResolvers, monoInstallers,
              scriptObjectInstallers)

protected:
    void OnCreated() override;
    virtual void InitSceneInstaller();  // derived ones add theirs first
    Container* Enclosing() const;       // null while it is not built

    std::vector<IInstaller*> installers_;  // found by the resolvers
};

}  // namespace game
