#pragma once
#include "game/app/stack/SSController.h"

namespace game {

// The controller of the scene that holds the loading overlay.
class LoadingSceneController : public SSController {
    DESCRIBED(LoadingSceneController)
};

}  // namespace game
