#pragma once
#include "game/kit/scopes/Installer.h"

namespace game {

// Registers components of the scene, each by its own type.
class GeneralMonoInstaller : public MonoInstaller {
public:
    std::vector<engine::Ref<engine::Component>> components;
    void Install(ContainerBuilder& builder) override;
    DESCRIBED(GeneralMonoInstaller, components)
};

}  // namespace game
