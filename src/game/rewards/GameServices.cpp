#include "game/rewards/GameServices.h"

#include "game/kit/composition/ScenesRootLifetimeScope.h"

namespace game {

Container* GameContainer() {
    ISceneRootScopeAdapter* scenes = ISceneRootScopeAdapter::Current();
    return scenes ? scenes->GetRoot().GetContainer() : nullptr;
}

}  // namespace game
