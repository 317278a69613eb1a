/*
 * Declares the handlers for plays of a single round, the second built on the first.
 */
#pragma once
#include "game/session/handlers/IPostGameplayHandler.h"

namespace game {

class Container;

// A song is played once.
class NormalPostGameplayHandler : public IPostGameplayHandler {
public:
    explicit NormalPostGameplayHandler(Container& scope) : scope_(scope) {}
    void HandleSongComplete(GamePlayCore& core) override;
    // Nothing to do: no other round follows.
    void HandleRoundEnd(GamePlayCore&, int) override {}
    void ProcessResult(GamePlayCore& core) override;

protected:
    // Only a reference, so the container must outlive the handler.
    Container& scope_;
};

// Stores its round as an event song and takes the scope from its base.
class LavaQuestGameplayHandler : public NormalPostGameplayHandler {
public:
    using NormalPostGameplayHandler::NormalPostGameplayHandler;
    void ProcessResult(GamePlayCore& core) override;
    void HandleSongComplete(GamePlayCore& core) override;
};

}  // namespace game
