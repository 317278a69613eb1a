#pragma once
#include "game/kit/composition/ScenesRootLifetimeScope.h"

namespace game {

// The container of the game's scope; null before there is one.
inline Container* GameContainer() {
    ISceneRootScopeAdapter* scenes = ISceneRootScopeAdapter::Current();
    return scenes ? scenes->GetRoot().GetContainer() : nullptr;
}

// A service of the run, for those who live outside of all scopes. Null while there is none.
template <class T>
T* FindGameService() {
    Container* container = GameContainer();
    return container ? container->TryResolve<T>() : nullptr;
}

}  // namespace game
