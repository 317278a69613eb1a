#pragma once
#include "game/kit/scopes/Installer.h"

namespace game {

// Declares the view framework's signal in a scope.
class StateViewSignalInstaller : public ScriptableObjectInstaller {
public:
    void Install(ContainerBuilder& builder) override;
    DESCRIBED(StateViewSignalInstaller)
};

}  // namespace game
