#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/ui/views/SVView.h"

namespace game {

class GlobalLeaderBoard_UI;
class SongLevelRanking;

// Shows the ranking of the song that is its data; without one, the ranking by crowns.
class LeaderboardPopup : public SVView {
public:
    engine::Ref<SongLevelRanking> SongDataCtrl;
    engine::Ref<GlobalLeaderBoard_UI> GlobalDataCtrl;
    engine::Ref<engine::Entity> reloadFriendBtn;

    void OnSet(const engine::Any& given) override;
    void OnKeyBack() override { OnClose(); }
    void OnClose() override;
    void RetryFriendList();
    DESCRIBED(LeaderboardPopup, SongDataCtrl, GlobalDataCtrl, reloadFriendBtn, RetryFriendList)

private:
    MessageSubscriptions messages_;
};

}  // namespace game
