#include "game/kit/scopes/GeneralMonoInstaller.h"

namespace game {

void GeneralMonoInstaller::Install(ContainerBuilder& builder) {
    MonoInstaller::Install(builder);
    for (const engine::Ref<engine::Component>& component : components) {
        if (component) builder.RegisterComponentByType(*component);
    }
}

}  // namespace game
