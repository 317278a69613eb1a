/*
 * Checks four old parts of the menus: the tabs with their leader board, the best challenge scores,
 * the ranking of players and the height of panels. Only the tabs need time to pass, so that test
 * runs a headless host and alternates requests with RunFor, each step starting from the state the
 * last one left.
 */
#include "../TestRun.h"
#include "engine/base/Log.h"
#include "engine/host/Host.h"
#include "game/legacy/menus/MergeSceneUI.h"
#include "game/legacy/menus/challenge/UserCollectComparer.h"
#include "game/legacy/menus/widgets/MoveObject.h"
#include "game/player/records/ChallengeBestScore.h"

namespace game {

using ChallengeScores = TestRun;

TEST(OldestMenus, ARefusedRequestLocksNothing) {
    const engine::LogCapture log;
    engine::Host host({.headless = true, .scene = "MergeSceneUI"});
    host.RunFor(0.2);
    MergeSceneUI& tabs = *MergeSceneUI::Instance();
    tabs.OnSet({});
    EXPECT_EQ(tabs.GetCurrenTab(), MergeSceneType::SOCIAL);
    EXPECT_THROW(tabs.OnSet(std::string("songs")), std::invalid_argument);
    EXPECT_EQ(tabs.GetCurrenTab(), MergeSceneType::SOCIAL);
    host.RunFor(0.5);
    tabs.OpenObjecScene(MergeSceneType::SONGLIST);
    tabs.OpenLeaderBoard();  // while the tabs slide
    host.RunFor(2);
    const auto isOpen = [&] { return tabs.GetAnimSwich(MergeSceneType::LEADERBOARD) != nullptr; };
    // The request made during the slide is dropped, not queued, and it blocks nothing: the next
    // one opens the board.
    EXPECT_FALSE(isOpen());
    tabs.OpenLeaderBoard();
    tabs.OpenLeaderBoard();
    host.RunFor(2);
    EXPECT_TRUE(isOpen());
    tabs.LeaderBoardBack();
    host.RunFor(2);
    EXPECT_FALSE(isOpen());
    EXPECT_TRUE(tabs.btnTop->Active());
}

TEST_F(ChallengeScores, OnlyABetterOneIsEntered) {
    for (const int score : {50, 40}) ChallengeBestScore::EnterMine(GAME_PLAY_MODE::CHALLENGE_SKILLED, score);
    const auto mine = ChallengeBestScore::Kept(ChallengeBestScore::kMine);
    EXPECT_EQ(mine.skilled, 50);
    EXPECT_EQ(mine.beginner + mine.master, 0);
}

TEST(OldestMenus, PlayersAreRankedByCrownsAndThenByStars) {
    const UserCollectGrownModel crown{"", "", 1, 0}, stars{"", "", 0, 9999}, both{"", "", 1, 1};
    EXPECT_EQ(UserCollectComparer::Compare(both, crown), -1);
    // One crown outranks 9999 stars; stars only break a tie in crowns.
    EXPECT_EQ(UserCollectComparer::Compare(stars, crown), 1);
    EXPECT_EQ(UserCollectComparer::Compare(crown, crown), 0);
}

TEST(OldestMenus, PanelsFitTheScreensShape) {
    const MoveObject fit;
    const std::pair<engine::Vec2, float> screens[] = {
        {{1080, 2340}, 906}, {{1080, 1920}, 906}, {{1280, 1920}, 728}, {{1536, 2048}, 610}};
    // Height follows the ratio, not the pixels: 1920/1080 and anything taller give 906, while
    // 2048/1536, the widest screen, gives the least.
    for (const auto& [screen, height] : screens) EXPECT_EQ(fit.FitFor(screen).y, height) << screen.x;
}

}  // namespace game
