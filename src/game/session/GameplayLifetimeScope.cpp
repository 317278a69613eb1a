#include "game/session/GameplayLifetimeScope.h"

#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/composition/ScenesRootLifetimeScope.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/tiles/IPostGameplayHandler.h"

namespace game {

void GameplayLifetimeScope::Configure(ContainerBuilder& builder) {
    RegisterSignalBus(builder);
    DeclareSignal<ArtistCollectionGameplaySetupSignal>(builder);
    DeclareSignal<MidiParsedSignal>(builder);
    DeclareSignal<MilestoneRewardSongStartedSignal>(builder);
    DeclareSignal<MisSyncedNoteRemovedSignal>(builder);
    DeclareSignal<PerfectLineSnapSignal>(builder);
    DeclareSignal<ReplaySignal>(builder);
    DeclareSignal<ReviveContinueSignal>(builder);
    DeclareSignal<SongEndEffectSignal>(builder);
    DeclareSignal<TileHitSignal>(builder);
    DeclareSignal<TileSetupSignal>(builder);
    if (!ISceneRootScopeAdapter::Current()) DeclareSignal<GamePlayStartSignal>(builder);  // else it goes to all scenes
    builder.Register<NormalPostGameplayHandler>(Lifetime::Scoped).As<IPostGameplayHandler>();
    SceneLifetimeScope::Configure(builder);
}

}  // namespace game
