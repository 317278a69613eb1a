#include "game/social/friends/RankingEntry.h"

#include "game/player/PlayerDataModel.h"
#include "game/social/SocialHelpers.h"
#include "game/social/friends/RankingRecords.h"

namespace game {

bool RankingEntry::IsOwn() const { return id == TheProfile().facebook_id; }

RankingEntry RankingEntry::Own(int rank, int value) {
    return {TheProfile().facebook_id, ShownName(), TheProfile().country, rank, ShownLevel(), value};
}

RankingEntry RankingEntry::Of(const OnePlayerRankingData& player, int rank) {
    return {player.id, player.name, player.country, rank, player.level, player.totalCrown};
}

RawDataUserShare RankingEntry::ToShare(bool isScore) const {
    return {rank, id, name, isScore ? 0 : value, isScore ? 0 : level, isScore ? std::max(value, 0) : 0};
}

}  // namespace game
