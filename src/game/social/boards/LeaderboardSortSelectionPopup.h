#pragma once
#include "game/ui/views/SVView.h"

namespace game {

// Offers the five things that a leaderboard can be sorted by.
class LeaderboardSortSelectionPopup : public SVView {
public:
    std::vector<engine::Ref<engine::Entity>> _selectionMarks;  // one for each LeaderboardSortCriteria

    void OnSet(const engine::Any& given) override;
    void OnKeyBack() override { OnClose(); }
    void OnSelect(int criteria);
    DESCRIBED(LeaderboardSortSelectionPopup, _selectionMarks, OnSelect)
};

}  // namespace game
