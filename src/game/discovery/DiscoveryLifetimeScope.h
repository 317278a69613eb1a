#pragma once
#include "game/kit/scopes/LifetimeScope.h"

namespace game {

class ContainerBuilder;
class SongCardButtonService;

// The services of a discovery tab, inside those of the home screen.
class DiscoveryLifetimeScope : public LifetimeScope {
public:
    engine::Ref<SongCardButtonService> _songCardButtonService;
    DESCRIBED(DiscoveryLifetimeScope, _songCardButtonService)

private:
    void Configure(ContainerBuilder& builder) override;
    LifetimeScope* FindParent() override;
};

}  // namespace game
