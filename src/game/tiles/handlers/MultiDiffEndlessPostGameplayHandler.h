#pragma once
#include "game/tiles/handlers/EndlessPostGameplayHandler.h"

namespace game {

class ISongResultProcessor;

// The player may go on with a harder version of the song, too. Three stars in the easiest one open all others.
class MultiDiffEndlessPostGameplayHandler : public EndlessPostGameplayHandler {
public:
    explicit MultiDiffEndlessPostGameplayHandler(ISongResultProcessor& processor) : processor_(processor) {}
    void ProcessResult(GamePlayCore& core) override;

protected:
    PlaySong GetMultiDiffCallback() override;

private:
    static void PlayMultiDiff(const std::shared_ptr<ConfigSongDataItem>& song);
    ISongResultProcessor& processor_;
};

}  // namespace game
