#pragma once
#include "game/app/stack/SSController.h"

namespace game {

// What the continue popup asks of the controller of the older play scene.
class MainGameSceneControllerSyncOp3 : public SSController {
public:
    virtual int NumContinue() const = 0;  // revives taken in this play
    virtual void ContinueGame(bool afterPausing) = 0;
    virtual void EndGame() = 0;
};

}  // namespace game
