#pragma once
#include "game/app/stack/SSController.h"
#include "game/social/friends/GlobalLeaderBoard_UI.h"

namespace game {

// The older leaderboard tab. Its lists, their messages and the share are those of the panel that it holds.
class LeaderBoardAvatar2 : public SSController {
public:
    engine::Ref<GlobalLeaderBoard_UI> board;

    void OnEnableFS() override;
    void OnKeyBack() override { CloseThisPopUp(); }
    void MoveScrollToMeAndShare() const;
    void CloseThisPopUp() { OnBackScene(); }
    DESCRIBED(LeaderBoardAvatar2, board, MoveScrollToMeAndShare, CloseThisPopUp)
};

}  // namespace game
