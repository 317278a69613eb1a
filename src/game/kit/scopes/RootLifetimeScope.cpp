#include "game/kit/scopes/RootLifetimeScope.h"

#include "engine/scene/World.h"
#include "game/kit/scopes/AppStateCallBack.h"

namespace game {

void RootLifetimeScope::Configure(ContainerBuilder& builder) {
    LifetimeScope::Configure(builder);
    builder.RegisterInstance(engine::Create("AppStateCallBack", &Owner()).Add<AppStateCallBack>());
}

}  // namespace game
