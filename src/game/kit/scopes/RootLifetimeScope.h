#pragma once
#include "game/kit/scopes/LifetimeScope.h"

namespace game {

// A scope that lives for the whole run and passes on what becomes of the application.
class RootLifetimeScope : public LifetimeScope {
public:
    DESCRIBED(RootLifetimeScope)

protected:
    void Configure(ContainerBuilder& builder) override;
    LifetimeScope* GetParentReference() override { return nullptr; }
};

}  // namespace game
