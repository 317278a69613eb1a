#include "game/assets/offload/DependencyInjector.h"

#include <fmt/format.h>

#include "game/kit/logging/LogV2.h"

namespace game {

void DependencyInjector::InjectInto(engine::Entity& target, const Dependencies& dependencies) {
    for (engine::Component* component : target.Components()) InjectInto(*component, dependencies);
}

void DependencyInjector::InjectInto(engine::Component& target, const Dependencies& dependencies) {
    auto* injectable = dynamic_cast<IInjectable*>(&target);
    if (!injectable || dependencies.empty()) return;
    for (const InjectableAttribute& field : injectable->Injectables()) {
        const auto fills = [&](const auto& entry) {
            return (field.Key.empty() || field.Key == entry.first) && field.fill(entry.second.Get());
        };
        if (std::ranges::any_of(dependencies, fills)) continue;
        LogV2::LogWarning(fmt::format("[DI] No dependency found for {} (key: '{}') in {}.{}",
                                      field.typeName.substr(field.typeName.rfind(':') + 1), field.Key,
                                      target.GetType().name, field.fieldName));
    }
}

}  // namespace game
