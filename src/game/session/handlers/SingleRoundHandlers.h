#pragma once
#include "game/session/handlers/IPostGameplayHandler.h"

namespace game {

// A song is played once.
class NormalPostGameplayHandler : public IPostGameplayHandler {
public:
    void HandleSongComplete(GamePlayCore& core) override;
    void HandleRoundEnd(GamePlayCore&, int) override {}
    void ProcessResult(GamePlayCore&) override {}
};

class LavaQuestGameplayHandler : public NormalPostGameplayHandler {
public:
    void HandleSongComplete(GamePlayCore& core) override;
};

}  // namespace game
