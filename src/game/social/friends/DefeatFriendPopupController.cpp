#include "game/social/friends/DefeatFriendPopupController.h"

#include "game/player/PlayerDataModel.h"
#include "game/social/SocialHelpers.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/social/friends/RankingRow.h"
#include "game/social/share/SocialPost.h"
#include "game/ui/views/SV_Root.h"

namespace game {

void DefeatFriendPopupController::OnSet(const engine::Any& given) {
    const auto* passed = given.Find<OnePlayerRankingData>();
    if (!passed) return OnClose();
    const int rank = LevelRankingService::Instance().infoAllSong.GetMeRankInFriendLeaderBoard();
    rows_ = {RankingEntry::Own(rank, TheProfile().GetTotalCrown()), RankingEntry::Of(*passed, rank + 1)};
    me->Show(rows_[0]);
    beaten->Show(rows_[1]);
}

void DefeatFriendPopupController::OnViewClick() {
    OnClose();
    SV_Root::Instance().LoadScreen(PopupID::LeaderboardPopup);
}

void DefeatFriendPopupController::OnShareClick() const {
    if (rows_.empty()) return;
    ShareDataRepones share(TYPESCENESHARE::rankUp);
    share.TakeRowsAround({rows_[0].ToShare(false), rows_[1].ToShare(false)}, 0);
    share.rawDataUser.pop_back();  // this picture has two rows
    SocialPost::Instance().ShareScreenshot(std::move(share));
}

}  // namespace game
