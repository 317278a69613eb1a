#pragma once
#include "game/session/losing/OnLoseProcessContext.h"

namespace game {

class GamePlayCore;

// Takes a lost play back by some seconds of the song, and lets it go on from there.
class GameRewindHandler {
public:
    explicit GameRewindHandler(GamePlayCore& core) : core_(core) {}
    void SetRewindContext(const OnLoseProcessContext& context) { context_ = context; }
    void StartRewindGame();

    bool wasInterrupted = false;  // the player went away meanwhile, and finds the play paused

private:
    void ResumeAt(double time);
    void PlaceSound() const;
    void RenewTiles() const;

    GamePlayCore& core_;
    OnLoseProcessContext context_;
};

}  // namespace game
