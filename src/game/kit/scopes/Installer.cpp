#include "game/kit/scopes/Installer.h"

namespace game {

void IRuvInstaller::Install(ContainerBuilder& builder) {
    builder.RegisterBuildCallback([this](Container& container) { OnContainerBuilt(container); });
    builder.RegisterDisposeCallback([this](Container& container) { OnDisposeCallBack(container); });
}

}  // namespace game
