#include "game/social/boards/LeaderboardSortSelectionPopup.h"

#include "game/social/LeaderboardServices.h"
#include "game/social/boards/LeaderboardItem.h"

namespace game {
namespace {

using Sorting = LeaderboardSortSelectionManager;

}  // namespace

void LeaderboardSortSelectionPopup::OnSet(const engine::Any&) {
    int criteria = 0;
    for (const auto& mark : _selectionMarks) {
        const auto its = static_cast<LeaderboardSortCriteria>(criteria++);
        mark->SetActive(its == Sorting::CurrentSortCriteria());
        mark->Parent()->SetActive(its != LeaderboardSortCriteria::Level || !AreLevelsHidden());
    }
}

void LeaderboardSortSelectionPopup::OnSelect(int criteria) {
    Sorting::SetCurrentSortCriteria(static_cast<LeaderboardSortCriteria>(criteria));
    OnSet({});
    OnClose();
}

}  // namespace game
