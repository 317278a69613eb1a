#include "game/social/friends/LeaderBoardHomeItem.h"

#include "engine/base/text/Format.h"
#include "game/player/PlayerDataModel.h"

namespace game {

void LeaderBoardHomeItem::Init(const OnePlayerRankingData& data, std::string index) {
    const engine::Color white{1, 1, 1, 1}, black{0, 0, 0, 1};
    const bool isOwn = data.id == TheProfile().facebook_id;
    picture_.ShowAccount(avatar, data.id);
    Say(lblTotalCrown, engine::FormatNumber(data.totalCrown, "N0"));
    Say(lblTotalStars, engine::FormatNumber(data.totalStar, "N0"));
    Say(lblIndex, std::move(index));
    background->color = isOwn ? clDefault : white;
    for (const auto& label : {lblTotalCrown, lblTotalStars, lblIndex}) label->color = isOwn ? white : black;
}

}  // namespace game
