/*
 * Sets up the scope that joins the scenes, then builds the game scope inside it. Configure
 * registers the signal bus and its signals and makes this scope the current one; OnBuilt starts
 * the game scope from its template, if one is set. Until the game scope has a container, GetRoot
 * answers this scope instead.
 */
#include "game/kit/composition/ScenesRootLifetimeScope.h"

#include "engine/base/PerRun.h"
#include "engine/time/Task.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/scopes/LifetimeScope.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/songlists/SongListSignals.h"

namespace game {

namespace {
engine::PerRun<engine::Ref<ScenesRootLifetimeScope>> current;
}

ISceneRootScopeAdapter* ISceneRootScopeAdapter::Current() { return current->Get(); }

LifetimeScope& ScenesRootLifetimeScope::GetRoot() {
    // The instance is set before InstallAsync is awaited, so its presence does not yet mean that
    // it has a container.
    if (gameRootInstance_ && gameRootInstance_->GetContainer()) return *gameRootInstance_;
    return *this;
}

void ScenesRootLifetimeScope::Configure(ContainerBuilder& builder) {
    RegisterSignalBus(builder);
    DeclareSignal<SongResultProcessedSignal>(builder);
    DeclareSignal<SongResultReplaySignal>(builder);
    DeclareSignal<SongResultCardOnAnimationComplete>(builder);
    DeclareSignal<VfxToggleSignal>(builder);
    DeclareSignal<SongUnlockSignal>(builder);
    DeclareSignal<GetMoreCoinsRewardSignal>(builder);
    DeclareSignal<SongCardBackgroundSignal>(builder);
    DeclareSignal<EventSongResultSignal>(builder);
    DeclareSignal<GamePlayStartSignal>(builder);
    DeclareSignal<ResultNextSongSignal>(builder);
    DeclareSongListSignals(builder);
    SceneLifetimeScope::Configure(builder);
    *current = this;
}

void ScenesRootLifetimeScope::OnBuilt() {
    if (gameRoot) BuildGameRootAsync();
}

engine::Task<> ScenesRootLifetimeScope::BuildGameRootAsync() {
    // Lives in the coroutine's frame, so it stays in force across the co_await until the
    // installation is over.
    const ParentOverride inside(*this);
    engine::Entity& object = GetContainer()->Instantiate(gameRoot->Owner(), &Owner());
    gameRootInstance_ = object.Get<GameRootLifetimeScope>();
    co_await gameRootInstance_->InstallAsync();
}

}  // namespace game
