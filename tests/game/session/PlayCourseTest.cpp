// A play from the choice of a song to its result, with songs made up by the test.
#include "PlayCourse.h"

using namespace game;

TEST_F(PlayCourse, WhatWasFetchedOnceNeedsNoNetwork) {
    Open();
    ASSERT_TRUE(Until(&Ready));
    engine::TheDevice().network = engine::Network::None;
    // Both files were stored by the first opening, so this one has to do without the network. The
    // count of online fetches stays at two, as many as the song has files.
    Open();
    EXPECT_TRUE(Until(&Ready));
    EXPECT_EQ(CountOf("from=online"), 2);
}

TEST_F(PlayCourse, WaitsForTheNetworkAndLoadsThen) {
    engine::TheDevice().network = engine::Network::None;
    Open();
    ASSERT_TRUE(Until(&CanRetry));
    EXPECT_NE(Message().find("offline"), std::string::npos);
    engine::TheDevice().network = engine::Network::Wifi;
    // The panel's retry starts the load again within the same scene; the song is not chosen anew.
    Retry();
    EXPECT_TRUE(Until(&Ready));
}

TEST_F(PlayCourse, KeepsNothingThatCannotBeRead) {
    struct Case {
        const char *file, *bytes, *message;
    };
    for (const Case& c : {Case{"tune.mid", "MThd and no more", "These notes cannot be read."},
                          Case{"tune.ogg", "no sound {9}", "The song did not arrive."}}) {
        // Compared as text, since == on two plain char pointers would compare addresses.
        const bool isChart = std::string_view(c.file) == "tune.mid";
        Serve(c.file, c.bytes);
        // A new id, so that files stored for the case before cannot hide the damaged one.
        song->id += 1;
        Open();
        ASSERT_TRUE(Until(&CanRetry)) << c.file;
        EXPECT_TRUE(Message().starts_with(c.message)) << Message();
        // The retry can succeed only if the unreadable bytes were not kept, for a stored copy
        // would be taken before the new file.
        Serve(c.file, isChart ? Chart() : Silence(8));
        Retry();
        EXPECT_TRUE(Until(&Ready)) << c.file;
    }
}

TEST_F(PlayCourse, AFullDiskIsSaid) {
    engine::TheDevice().freeStorage = 0;
    Open();
    ASSERT_TRUE(Until(&CanRetry));
    EXPECT_NE(Message().find("no room"), std::string::npos);
}

TEST_F(PlayCourse, ALateLoadDoesNotSetUpTwice) {
    Open();
    Controller()->OnClick_Retry();  // restarts the theme only: the song is under way
    ASSERT_TRUE(Until(&Ready));
    Controller()->OnClick_Retry();
    // Time for a second setup to show itself, if the late retry had caused one.
    Frames(30);
    EXPECT_EQ(CountOf("GameplayReadySignal"), 1);
}

TEST_F(PlayCourse, ThreeRoundsBringThreeCrowns) {
    Open();
    ASSERT_TRUE(Until(&Ready));
    StartByItself();
    ASSERT_TRUE(Until([] { return Controller()->IsEndLessPopupShowing; }));
    // Three stars for the first round, then one more for each round finished: 5 when the third
    // begins its count as loop 2, and 6 at the result.
    EXPECT_EQ(TheCounter().star, 3);
    Frames(30);
    // The popup waits for an answer, and choosing to go on is also what leaves
    // user_not_play_endless false.
    engine::TheWorld().Find("Again")->Get<engine::Button>()->Click();
    ASSERT_TRUE(Until([] { return GamePlayCore::Instance().currentLoop == 2; }));
    EXPECT_EQ(TheCounter().star, 5);
    ASSERT_TRUE(Until([] { return SceneManager::CurrentScene() == Scenes::ResultUI; }));
    EXPECT_EQ(TheCounter().star, 6);
    EXPECT_FALSE(TheCounter().user_not_play_endless);
}
