#pragma once

namespace game {

class GamePlayCore;

// Decides what happens when a song has been played through: the result, or another round.
class IPostGameplayHandler {
public:
    virtual ~IPostGameplayHandler() = default;
    virtual void HandleSongComplete(GamePlayCore& core) = 0;        // after the effect that ends the song
    virtual void HandleRoundEnd(GamePlayCore& core, int loop) = 0;  // the last tile of a round is gone
    // Stores what the round has brought: when its last tile is settled, and when its time is over.
    virtual void ProcessResult(GamePlayCore& core) = 0;
};

}  // namespace game
