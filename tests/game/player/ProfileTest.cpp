#include "../TestRun.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "game/assets/files/FileUtilities.h"
#include "game/player/PlayerDataService.h"

using namespace game;

namespace {

struct ProfileTest : TestRun {
    PlayerDataService& Service() { return PlayerDataService::Instance(); }
    PlayerDataModel& Player() { return Service().GetPlayerData(); }
    std::string File() {
        return FileUtilities::DecodeData(engine::TheDataFolder().Read("ProfileService").value_or(""));
    }
};

TEST_F(ProfileTest, ANewPlayerIsSavedAfterTwoSecondsAndComesBackWhole) {
    EXPECT_EQ(Player().level, 1);
    EXPECT_TRUE(Service().IsNewUser());
    EXPECT_EQ(Service().install_day, 0);
    EXPECT_EQ(Service().session_in_day, 1);
    Player().SetCoin(70);
    Player().UpdateSongDataScore(7, 1, 3, 900, false, "");
    Player().UpdateSongDataScore(0, 0, 2, 500, false, "moon");
    Frames(60 * 1);
    EXPECT_EQ(File(), "");
    Frames(60 * 2);
    const std::string saved = File();
    EXPECT_NE(saved.find("\"coin\":70"), saved.npos);

    NextRun();
    EXPECT_EQ(Player().coin, 70);
    EXPECT_FALSE(Service().IsNewUser());
    Service().ForceSave(true);
    EXPECT_EQ(File(), saved);
}

}  // namespace
