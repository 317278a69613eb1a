#pragma once
#include "game/kit/scopes/Installer.h"
#include "game/kit/scopes/LifetimeScope.h"

namespace game {

// The scope of a scene. Its SceneContext says what is installed in it.
class SceneLifetimeScope : public LifetimeScope {
public:
    const std::vector<IInstaller*>& Installers() const { return installers_; }
    void SetInstaller(std::vector<IInstaller*> installers) { installers_ = std::move(installers); }
    LifetimeScope* GetParentReference() override { return LifetimeScope::GetParentReference(); }
    DESCRIBED(SceneLifetimeScope)

protected:
    void Configure(ContainerBuilder& builder) override;

private:
    std::vector<IInstaller*> installers_;
};

}  // namespace game
