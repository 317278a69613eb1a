#pragma once
#include "game/kit/composition/ScenesRootLifetimeScope.h"

namespace game {

// A service of the run, for those who live outside of all scopes. Null while there is none.
template <class T>
T* FindGameService() {
    ISceneRootScopeAdapter* scenes = ISceneRootScopeAdapter::Current();
    Container* container = scenes ? scenes->GetRoot().GetContainer() : nullptr;
    return container ? container->TryResolve<T>() : nullptr;
}

}  // namespace game
