#pragma once
#include "engine/time/Task.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/scopes/LifetimeScope.h"

namespace game {

// The scope of the game's features. It is built once their flags are known; which of them are on is then settled for
// the run.
class GameRootLifetimeScope : public LifetimeScope {
public:
    GameRootLifetimeScope() { autoRun = false; }
    std::vector<engine::Ref<ScriptableObjectInstaller>> installers;  // features, in the order they install
    engine::Task<> InstallAsync();
    static bool IsThere();  // built: screens get all features from now on
    DESCRIBED(GameRootLifetimeScope, installers)

protected:
    void Configure(ContainerBuilder& builder) override;
};

}  // namespace game
