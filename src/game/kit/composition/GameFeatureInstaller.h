#pragma once
#include "game/kit/scopes/Installer.h"

namespace game {

// Installs a feature into the game scope, if it may be there at all.
class IGameLifetimeInstaller {
public:
    virtual ~IGameLifetimeInstaller() = default;
    virtual bool CanInstall() const = 0;  // as a rule its feature flag
    virtual bool TryInstall(ContainerBuilder& builder) = 0;
};

// What most features need: derive, answer CanInstall, and register services in Install. A failure costs only this
// feature.
class GameFeatureInstaller : public ScriptableObjectInstaller, public IGameLifetimeInstaller {
public:
    bool TryInstall(ContainerBuilder& builder) override;
    DESCRIBED(GameFeatureInstaller)
};

}  // namespace game
