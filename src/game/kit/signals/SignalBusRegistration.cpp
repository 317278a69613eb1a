#include "game/kit/signals/SignalBusRegistration.h"

namespace game {

void RegisterSignalBus(ContainerBuilder& builder, Lifetime lifetime) {
    builder.Register<SignalBus>(lifetime, [](Container& container) {
        Container* enclosing = container.Parent();
        return std::make_shared<SignalBus>(enclosing ? enclosing->TryResolve<SignalBus>() : nullptr);
    });
}
void RegisterSignalBus(ContainerBuilder& builder, SignalBus* parentSignalBus) {
    builder.Register<SignalBus>(Lifetime::Singleton,
                                [=](Container&) { return std::make_shared<SignalBus>(parentSignalBus); });
}

}  // namespace game
