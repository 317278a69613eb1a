#include "game/liveops/songrace/screens/SongRaceTopRewardStrip.h"

#include "game/liveops/songrace/screens/SongRaceRewardItem.h"

namespace game {

void SongRaceTopRewardStrip::SetRewards(const SongRaceRewardConfig& rank1, const SongRaceRewardConfig& rank2,
                                        const SongRaceRewardConfig& rank3) const {
    if (_rank1Item) _rank1Item->ApplyRewardConfig(rank1, _icons);
    if (_rank2Item) _rank2Item->ApplyRewardConfig(rank2, _icons);
    if (_rank3Item) _rank3Item->ApplyRewardConfig(rank3, _icons);
}

}  // namespace game
