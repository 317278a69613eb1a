#include "game/kit/signals/SignalBusRegistration.h"

namespace game {

void RegisterSignalBus(ContainerBuilder& builder, Lifetime lifetime) {
    builder.Register<SignalBus>(lifetime, [](Container& container) {
        Container* enclosing = container.Parent();
        return std::make_shared<SignalBus>(enclosing ? enclosing->TryResolve<SignalBus>() : nullptr);
    });
}

}  // namespace game
