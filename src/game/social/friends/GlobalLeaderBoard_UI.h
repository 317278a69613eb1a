#pragma once
#include "game/social/friends/LDTabType.h"
#include "game/social/friends/RankingPanel.h"
#include "game/social/share/SocialPost.h"

namespace game {

// Ranks players by the crowns that they have in all songs together.
class GlobalLeaderBoard_UI : public RankingPanel {
public:
    void GoToFanPage() const;
    DESCRIBED(GlobalLeaderBoard_UI, GoToFanPage)

private:
    Ranking Friends() const override;
    engine::Task<Ranking> Everybody() const override;
    ShareDataRepones NewShare(LDTabType tab) const override;
};

}  // namespace game
