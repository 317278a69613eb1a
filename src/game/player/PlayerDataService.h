#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// Keeps the player's profile.
class PlayerDataService : public SingletonMonoDontDestroy<PlayerDataService> {
public:
    bool isTutorialDone = true;
    bool forceTutorial = false;
    int tempTutorial2Step = 0;

    DESCRIBED(PlayerDataService)
};

}  // namespace game
