#pragma once
#include "game/kit/singletons/SceneSingleton.h"
#include "game/session/OnLoseProcessContext.h"

namespace game {

// What follows a lost round.
class GamePlayLoseLogic : public SingletonMono<GamePlayLoseLogic> {
public:
    static engine::Event<const OnLoseProcessContext&>& OnGameLose();
    DESCRIBED(GamePlayLoseLogic)

private:
    void OnCreated() override;
    void OnLose() const;
};

}  // namespace game
