/*
 * Puts off building a scope until the remote flags have come, then lets each installer asset add
 * what it offers. InstallAsync does the waiting, Configure goes through the assets, and IsThere
 * tells others whether the scope is in place.
 */
#include "game/app/scopes/GameRootLifetimeScope.h"

#include "engine/base/Log.h"
#include "game/config/ConfigManager.h"
#include "game/kit/composition/ScenesRootLifetimeScope.h"
#include "game/kit/flags/FeatureRemoteConfig.h"
#include "game/kit/utilities/DeviceUtils.h"

namespace game {

// Waits for the feature flags that decide what is installed; offline none will come.
engine::Task<> GameRootLifetimeScope::InstallAsync() {
    if (DeviceUtils::HasInternet()) {
        co_await engine::Until([] { return ConfigManager::IsInstanceValid() && FeatureRemoteConfig::IsCompleted(); });
        co_await engine::NextFrame();
    }
    Build();
}

bool GameRootLifetimeScope::IsThere() {
    ISceneRootScopeAdapter* scenes = ISceneRootScopeAdapter::Current();
    // The current root may be another kind of scope; only the cast tells them apart.
    return scenes && dynamic_cast<GameRootLifetimeScope*>(&scenes->GetRoot());
}

void GameRootLifetimeScope::Configure(ContainerBuilder& builder) {
    LifetimeScope::Configure(builder);
    for (const engine::Ref<ScriptableObjectInstaller>& asset : installers) {
        auto* feature = dynamic_cast<IGameLifetimeInstaller*>(asset.Get());
        // Empty entries and assets without the interface are passed over. One that fails is
        // logged, and those after it still install.
        if (!feature || feature->TryInstall(builder)) continue;
        const engine::Asset& installer = *asset;
        const std::string_view name = engine::FindType(typeid(installer))->name;
        engine::LogWarning("[GameRootLifetimeScope] Installer " + std::string(name) +
                           " cannot install its dependencies.");
    }
}

}  // namespace game
