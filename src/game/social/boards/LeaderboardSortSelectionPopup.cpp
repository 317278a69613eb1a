#include "game/social/boards/LeaderboardSortSelectionPopup.h"

#include "game/social/LeaderboardServices.h"
#include "game/social/boards/LeaderboardItem.h"

namespace game {
namespace {

using Sorting = LeaderboardSortSelectionManager;

}  // namespace

void LeaderboardSortSelectionPopup::OnSet(const engine::Any&) {
    const int current = static_cast<int>(Sorting::CurrentSortCriteria());
    for (int criteria = 0; const auto& mark : _selectionMarks) mark->SetActive(criteria++ == current);
}

void LeaderboardSortSelectionPopup::OnSelect(int criteria) {
    Sorting::SetCurrentSortCriteria(static_cast<LeaderboardSortCriteria>(criteria));
    OnSet({});
    OnClose();
}

}  // namespace game
