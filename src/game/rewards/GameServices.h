#pragma once
#include "game/kit/container/Container.h"

namespace game {

Container* GameContainer();  // of the game's scope; null before there is one

// A service of the game's scope, for what lives outside all scopes. Null when there is none.
template <class T>
T* GameService() {
    Container* container = GameContainer();
    return container ? container->TryResolve<T>() : nullptr;
}

}  // namespace game
