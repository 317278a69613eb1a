#pragma once
#include "game/social/friends/RankingEntry.h"
#include "game/ui/views/SVView.h"

namespace game {

class RankingRow;

// Shows the player beside a friend whom they have just overtaken. Its data is the friend's OnePlayerRankingData.
class DefeatFriendPopupController : public SVView {
public:
    engine::Ref<RankingRow> me, beaten;

    void OnSet(const engine::Any& given) override;
    void OnKeyBack() override { OnClose(); }
    void OnViewClick();
    void OnShareClick() const;
    DESCRIBED(DefeatFriendPopupController, me, beaten, OnViewClick, OnShareClick)

private:
    std::vector<RankingEntry> rows_;
};

}  // namespace game
