#pragma once
#include "engine/base/events/Delegate.h"
#include "game/session/handlers/IPostGameplayHandler.h"

namespace game {

class Container;
struct ConfigSongDataItem;

// Ends the rounds of an endless play: after the first the player may go on, faster; after the third it is over.
class EndlessPostGameplayHandler : public IPostGameplayHandler {
public:
    explicit EndlessPostGameplayHandler(Container& scope) : scope_(scope) {}
    void HandleSongComplete(GamePlayCore& core) override;
    void HandleRoundEnd(GamePlayCore& core, int loop) override;
    void ProcessResult(GamePlayCore& core) override;

protected:
    using PlaySong = engine::Delegate<void(const std::shared_ptr<ConfigSongDataItem>&)>;
    virtual PlaySong GetMultiDiffCallback() { return {}; }  // none: other difficulties are not offered

    Container& scope_;

private:
    void AskToGoOn(GamePlayCore& core);
    static void EnterEndlessMode(GamePlayCore& core);
    static void RejectEndlessMode(GamePlayCore& core, const char* answer);
};

}  // namespace game
