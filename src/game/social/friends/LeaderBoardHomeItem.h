#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/social/SocialHelpers.h"
#include "game/social/friends/RankingRecords.h"

namespace game {

// A friend's row in the home block. The player's own is coloured.
class LeaderBoardHomeItem : public engine::Component {
public:
    engine::Ref<engine::Image> avatar, background;
    engine::Ref<engine::Label> lblTotalCrown, lblTotalStars, lblIndex;
    engine::Color clDefault{0, 0, 0, 1};

    void Init(const OnePlayerRankingData& data, std::string index);
    DESCRIBED(LeaderBoardHomeItem, avatar, background, lblTotalCrown, lblTotalStars, lblIndex, clDefault)

private:
    LatePicture picture_;
};

}  // namespace game
