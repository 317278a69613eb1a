#pragma once
#include "engine/time/Task.h"
#include "game/config/features/PlayFeatures.h"
#include "game/kit/scopes/SceneLifetimeScope.h"

namespace game {

class GameplayProgressBar;

// The services of a play scene: its signals, and who decides what comes after a song.
class GameplayLifetimeScope : public SceneLifetimeScope {
public:
    std::map<ProgressBarVariant, engine::Ref<GameplayProgressBar>> progressBars;  // one of them stays
    DESCRIBED(GameplayLifetimeScope, progressBars)

protected:
    void Configure(ContainerBuilder& builder) override;
    void OnBuilt() override { SetupProgressBarVariant(); }

private:
    void SetupProgressBarVariant();
    // A live event's bar takes the place of the usual one, as soon as it is there.
    engine::Task<> TakeBarOfEvent(engine::Ref<GameplayProgressBar> usual);
};

}  // namespace game
