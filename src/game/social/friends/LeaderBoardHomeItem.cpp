#include "game/social/friends/LeaderBoardHomeItem.h"

#include "game/player/PlayerDataModel.h"

namespace game {

void LeaderBoardHomeItem::Init(const OnePlayerRankingData& data, std::string index) {
    const engine::Color white{1, 1, 1, 1}, black{0, 0, 0, 1};
    const bool isOwn = data.id == TheProfile().facebook_id;
    picture_.ShowAccount(avatar, data.id);
    Say(lblTotalCrown, std::to_string(data.totalCrown));
    Say(lblTotalStars, std::to_string(data.totalStar));
    Say(lblIndex, std::move(index));
    background->color = isOwn ? clDefault : white;
    for (const auto& label : {lblTotalCrown, lblTotalStars, lblIndex}) label->color = isOwn ? white : black;
}

}  // namespace game
