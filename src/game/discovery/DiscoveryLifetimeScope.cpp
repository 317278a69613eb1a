#include "game/discovery/DiscoveryLifetimeScope.h"

#include "game/discovery/DiscoveryItemData.h"
#include "game/discovery/rows/EmbeddedAlbumCardItem.h"
#include "game/discovery/rows/SongCardButtonService.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/signals/SignalBusRegistration.h"

namespace game {

LifetimeScope* DiscoveryLifetimeScope::FindParent() {
    return Owner().Parent() ? Owner().Parent()->GetAbove<LifetimeScope>() : nullptr;
}

void DiscoveryLifetimeScope::Configure(ContainerBuilder& builder) {
    RegisterSignalBus(builder);
    DeclareSignal<OnAlbumClicked>(builder);
    builder.Register<DiscoveryItemData>(Lifetime::Singleton);
    if (_songCardButtonService) builder.RegisterInstance(*_songCardButtonService);
}

}  // namespace game
