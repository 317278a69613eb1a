#include "game/session/GameplayLifetimeScope.h"

#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/composition/ScenesRootLifetimeScope.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/session/SessionSignals.h"
#include "game/tiles/handlers/PostGameplayInstaller.h"

namespace game {

void GameplayLifetimeScope::Configure(ContainerBuilder& builder) {
    RegisterSignalBus(builder);
    DeclareSignal<ArtistCollectionGameplaySetupSignal>(builder);
    DeclareSignal<GameplayReadySignal>(builder);
    DeclareSignal<MidiParsedSignal>(builder);
    DeclareSignal<MilestoneRewardSongStartedSignal>(builder);
    DeclareSignal<MisSyncedNoteRemovedSignal>(builder);
    DeclareSignal<PerfectLineSnapSignal>(builder);
    DeclareSignal<ReplaySignal>(builder);
    DeclareSignal<ReviveContinueSignal>(builder);
    DeclareSignal<SongEndEffectSignal>(builder);
    DeclareSignal<StageChangedSignal>(builder);
    DeclareSignal<TileHitSignal>(builder);
    DeclareSignal<TileSetupSignal>(builder);
    DeclareSignal<TilesetAppliedSignal>(builder);
    if (!ISceneRootScopeAdapter::Current()) DeclareSignal<GamePlayStartSignal>(builder);  // else it goes to all scenes
    InstallPostGameplay(builder);
    SceneLifetimeScope::Configure(builder);
}

}  // namespace game
