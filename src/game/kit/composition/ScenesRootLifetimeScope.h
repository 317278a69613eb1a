#pragma once
#include "game/app/scopes/GameRootLifetimeScope.h"
#include "game/kit/scopes/SceneLifetimeScope.h"

namespace game {

// Answers the scope that the scenes loaded from now on belong to.
class ISceneRootScopeAdapter {
public:
    virtual ~ISceneRootScopeAdapter() = default;
    virtual LifetimeScope& GetRoot() = 0;
    static ISceneRootScopeAdapter* Current();  // null before there is one
};

// Joins all scenes: declares the signals that travel between them, and makes the game scope inside.
class ScenesRootLifetimeScope : public SceneLifetimeScope, public ISceneRootScopeAdapter {
public:
    engine::Ref<GameRootLifetimeScope> gameRoot;  // of a template
    LifetimeScope& GetRoot() override;            // the game scope as soon as it is built
    DESCRIBED(ScenesRootLifetimeScope, gameRoot)

protected:
    void Configure(ContainerBuilder& builder) override;
    void OnBuilt() override;

private:
    engine::Task<> BuildGameRootAsync();
    engine::Ref<GameRootLifetimeScope> gameRootInstance_;
};

}  // namespace game
