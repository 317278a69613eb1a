#include "game/kit/scopes/SceneContext.h"

#include "engine/base/Log.h"
#include "engine/scene/Entity.h"

namespace game {

Container* SceneContext::Enclosing() const {
    LifetimeScope* scope = sceneLifetimeScope->GetParentReference();
    return scope ? scope->GetContainer() : nullptr;
}

void SceneContext::OnCreated() {
    if (!sceneLifetimeScope) sceneLifetimeScope = Owner().Get<SceneLifetimeScope>();
    if (!sceneLifetimeScope) {
        engine::LogError("[SceneContext] SceneLifeTimeScope of " + Owner().name + " is null!");
        return;
    }
    if (Container* enclosing = Enclosing()) {
        const auto ask = [&](const auto& resolver) {
            if (resolver) std::ranges::copy(resolver->ResolveInstallers(*enclosing), std::back_inserter(installers_));
        };
        std::ranges::for_each(monoInstallerResolvers, ask);
        std::ranges::for_each(soInstallerResolvers, ask);
    }
    InitSceneInstaller();
}

void SceneContext::InitSceneInstaller() {
    std::vector<IInstaller*> all;
    for (const auto& installer : monoInstallers) {
        if (installer) all.push_back(installer.Get());
    }
    for (const auto& installer : scriptObjectInstallers) {
        if (installer) all.push_back(installer.Get());
    }
    all.insert(all.end(), installers_.begin(), installers_.end());
    sceneLifetimeScope->SetInstaller(std::move(all));
}

}  // namespace game
