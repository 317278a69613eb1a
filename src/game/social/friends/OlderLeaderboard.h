#pragma once
// The ranking by crowns as the older menus show it: a tab, and a block of the home screen.
#include "game/app/stack/SSController.h"
#include "game/social/friends/RankingPanels.h"
#include "game/social/friends/RankingRecords.h"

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

// The leaderboard block of the older home screens. It always ends with its invitation to sign in.
class LeaderBoardHome : public engine::Component {
public:
    engine::Ref<engine::Entity> login, data, watingAnim;

    void SetActive() const;
    void OnLoginClick();
    DESCRIBED(LeaderBoardHome, login, data, watingAnim, OnLoginClick)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void EndWaiting();

    bool isLogingFB = false;
    MessageSubscriptions messages_;
};

}  // namespace game
