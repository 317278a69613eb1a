#include "game/kit/scopes/Installer.h"

namespace game {

// The callbacks ask whether the installer still exists: at the end of a run assets may go before the scopes do.
void IRuvInstaller::Install(ContainerBuilder& builder) {
    const auto* object = dynamic_cast<const engine::Object*>(this);
    const auto isHere = [isObject = object != nullptr, self = engine::Ref<const engine::Object>(object)] {
        return !isObject || self;
    };
    builder.RegisterBuildCallback([this, isHere](Container& container) {
        if (isHere()) OnContainerBuilt(container);
    });
    builder.RegisterDisposeCallback([this, isHere](Container& container) {
        if (isHere()) OnDisposeCallBack(container);
    });
}

}  // namespace game
