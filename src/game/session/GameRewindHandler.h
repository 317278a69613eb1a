#pragma once
#include "game/session/OnLoseProcessContext.h"

namespace game {

class GamePlayCore;

// Takes a lost play back a little, and lets it go on.
class GameRewindHandler {
public:
    explicit GameRewindHandler(GamePlayCore& core) : core_(core) {}
    void SetRewindContext(const OnLoseProcessContext& context) { context_ = context; }
    void StartRewindGame();

private:
    GamePlayCore& core_;
    OnLoseProcessContext context_;
};

}  // namespace game
