#pragma once
#include "game/session/handlers/EndlessPostGameplayHandler.h"

namespace game {

// The player may go on with a harder version of the song, too. Three stars in the easiest one open all others.
class MultiDiffEndlessPostGameplayHandler : public EndlessPostGameplayHandler {
public:
    explicit MultiDiffEndlessPostGameplayHandler(Container& scope) : EndlessPostGameplayHandler(scope) {}
    void ProcessResult(GamePlayCore& core) override;

protected:
    PlaySong GetMultiDiffCallback() override;

private:
    void PlayMultiDiff(const std::shared_ptr<ConfigSongDataItem>& song) const;
};

}  // namespace game
