#pragma once
#include "engine/scene/Component.h"
#include "game/liveops/songrace/SongRaceTables.h"
#include "game/liveops/songrace/screens/SongRaceRewardIcons.h"

namespace game {

class SongRaceRewardItem;

// The prizes of the first three, at the top of the race.
class SongRaceTopRewardStrip : public engine::Component {
public:
    SongRaceRewardIcons _icons;
    engine::Ref<SongRaceRewardItem> _rank1Item, _rank2Item, _rank3Item;

    void SetRewards(const SongRaceRewardConfig& rank1, const SongRaceRewardConfig& rank2,
                    const SongRaceRewardConfig& rank3) const;
    DESCRIBED(SongRaceTopRewardStrip, _icons, _rank1Item, _rank2Item, _rank3Item)
};

}  // namespace game
