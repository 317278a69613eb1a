#include "game/kit/scopes/SceneLifetimeScope.h"

namespace game {

void SceneLifetimeScope::Configure(ContainerBuilder& builder) {
    LifetimeScope::Configure(builder);
    for (IInstaller* installer : installers_) installer->Install(builder);
}

}  // namespace game
