#pragma once
#include "engine/ui/Label.h"
#include "game/social/friends/LDTabType.h"
#include "game/social/friends/RankingPanel.h"
#include "game/social/share/SocialPost.h"

namespace game {

class FilterTab;
struct ConfigSongDataItem;

// Ranks the players of one song by their score.
class SongLevelRanking : public RankingPanel {
public:
    engine::Ref<engine::Label> lbNameSong;
    engine::Ref<FilterTab> filter;  // while it is on, only players with the same score multiplier are listed

    void OnSet(std::shared_ptr<ConfigSongDataItem> song);
    void ToggleCurrentMultiplier();
    DESCRIBED(SongLevelRanking, lbNameSong, filter, ToggleCurrentMultiplier)

private:
    Ranking Friends() const override;
    engine::Task<Ranking> Everybody() const override;
    ShareDataRepones NewShare(LDTabType tab) const override;
    std::shared_ptr<ConfigSongDataItem> currSongModel;
};

}  // namespace game
