#include "game/kit/container/ContainerBuilder.h"

#include "engine/scene/Component.h"

namespace game {

void ContainerBuilder::RegisterComponentByType(engine::Component& component) {
    const TypeId type(component.GetType().fullName);
    RegisterInstance(component);
    registrations_.back()->self = {
        type, [](void* object) { return dynamic_cast<void*>(static_cast<engine::Component*>(object)); }};
}

std::shared_ptr<Container> ContainerBuilder::Build(std::shared_ptr<Container> parent) {
    auto container = std::make_shared<Container>(std::move(parent), std::move(registrations_), std::move(disposed_));
    for (const Callback& callback : built_) callback(*container);
    container->MakeEntryPoints();
    return container;
}

}  // namespace game
