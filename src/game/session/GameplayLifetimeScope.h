#pragma once
#include "game/kit/scopes/SceneLifetimeScope.h"

namespace game {

// The services of a play scene: its signals, and who decides what comes after a song.
class GameplayLifetimeScope : public SceneLifetimeScope {
public:
    DESCRIBED(GameplayLifetimeScope)

protected:
    void Configure(ContainerBuilder& builder) override;
};

}  // namespace game
