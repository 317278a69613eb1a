#pragma once
#include "game/kit/scopes/Installer.h"
#include "game/kit/scopes/RootLifetimeScope.h"

namespace game {

// The outermost scope: what every part of the game may ask for. Its template is config/ProjectScope.
class ProjectRootLifetimeScope : public RootLifetimeScope {
public:
    std::vector<engine::Ref<ScriptableObjectInstaller>> scriptableObjectInstallers;  // in the order they install
    DESCRIBED(ProjectRootLifetimeScope, scriptableObjectInstallers)

protected:
    void Configure(ContainerBuilder& builder) override;
};

}  // namespace game
