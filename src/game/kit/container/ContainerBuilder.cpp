#include "game/kit/container/ContainerBuilder.h"

namespace game {

std::shared_ptr<Container> ContainerBuilder::Build(std::shared_ptr<Container> parent) {
    auto container = std::make_shared<Container>(std::move(parent), std::move(registrations_), std::move(disposed_));
    for (const Callback& callback : built_) callback(*container);
    container->MakeEntryPoints();
    return container;
}

}  // namespace game
