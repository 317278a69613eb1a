#include "game/social/account/SignIn.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/social/friends/RankingEntry.h"
#include "game/social/friends/RankingRow.h"
#include "game/ui/helpers/ObjectExtensions.h"
#include "game/ui/views/SV_Root.h"

namespace game {

// A card of a menu with the friends who have the most crowns. Until they are known it offers to sign in or to try
// again.
class LeaderBoardHomeUGUI : public engine::Component {
public:
    engine::Ref<engine::Entity> login, retry, data, watingAnim;  // exactly one of these is shown
    std::vector<engine::Ref<RankingRow>> listItem;

    void OnClickItem() const {
        if (IsSignedIn()) SV_Root::Instance().LoadScreen(PopupID::LeaderboardPopup);
        else SignIn::Begin("profile");
    }
    void OnClickRetry() const { LevelRankingService::Instance().RetryInitFriendData(); }
    DESCRIBED(LeaderBoardHomeUGUI, login, retry, data, watingAnim, listItem, OnClickItem, OnClickRetry)

private:
    void OnEnabled() override {
        using enum MessageBusType;
        for (const auto type : {LogedIntoServer, FinishSyncLevelRanking, FailSyncLevelRanking, FacebookLoginFailed}) {
            messages_.Add(type, {*this, [this](const Message&) { Show(); }});
        }
        Show();
    }
    void OnDisabled() override { messages_.Clear(); }

    void Show() const {
        const LevelRankingService& service = LevelRankingService::Instance();
        const auto& seen = !IsSignedIn()              ? login
                           : service.IsSyncFinish()   ? data
                           : service.IsFailSyncData() ? retry
                                                      : watingAnim;
        for (const auto* part : {&login, &retry, &data, &watingAnim}) SetActiveIfNotNull(*part, part == &seen);
        for (int rank = 0; const auto& row : listItem) {
            const auto player = service.infoAllSong.GetFriendInIndexRank(++rank);
            row->Owner().SetActive(player.has_value());
            if (player) row->Show({player->id, player->name, player->country, rank, player->level, player->totalCrown});
        }
    }

    MessageSubscriptions messages_;
};

}  // namespace game
