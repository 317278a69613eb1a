/*
 * Fills in the name and the rank among friends, then refreshes the level bar it inherits.
 */
#include "game/legacy/menus/profile/ProfilerControl_Aug2.h"

#include "game/social/SocialHelpers.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/ui/LocalizationData.h"

namespace game {

void ProfilerControl_Aug2::LoadInfo() const {
    const int rank = LevelRankingService::Instance().infoAllSong.GetMeRankInFriendLeaderBoard();
    SayName(lblName, ShownName());
    // A rank below 1 counts as none and empties the label.
    Say(lblRank, rank < 1 ? "" : LocalizationData::Fill("menus.rank", {{"{rank}", rank}}));
    RefeshLevelBar();
}

}  // namespace game
