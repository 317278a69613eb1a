#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/files/Resources.h"
#include "engine/host/Host.h"
#include "engine/host/ScreenCheck.h"
#include "engine/scene/Scenes.h"
#include "game/safemode/kit/play/SafeModeGameplayCore.h"
#include "game/safemode/merrowin/MerrowinPlayerInput.h"

namespace game::merrowin {

TEST(Merrowin, ADamagedChartLeadsBackToTheSongs) {
    const std::string folder = testing::TempDir() + "merrowin";
    std::filesystem::create_directories(folder + "/cached_songs");
    for (const std::string chart : {"MThd\0\0", "\x89PNG", ""}) {
        std::ofstream(folder + "/cached_songs/can-can.merrowin.mid", std::ios::binary) << chart;
        const engine::LogCapture log;
        engine::Host host({.headless = true, .scene = "Empty"});
        engine::TheResources().AddRoot(folder);
        engine::TheScenes().Load("merrowin/SafeMode_Merrowin_Gameplay");
        host.RunFor(1);
        EXPECT_TRUE(engine::TheScenes().Find("merrowin/SafeMode_Merrowin_Home"));
        const std::vector<std::string> texts = engine::TextsSeen();
        EXPECT_NE(std::ranges::find(texts, "This song could not be opened"), texts.end());
        EXPECT_TRUE(log.Has("There is nothing to play in"));
    }
}

TEST(Merrowin, InputTellsOfPressesHoldsAndReleasesOnce) {
    const engine::LogCapture log;
    engine::Host host({.headless = true, .scene = "Empty"});
    host.RunFor(0.1);
    std::string heard;
    safemode::SafeModeEventManager::Subscribe(
        safemode::SafeModeEventID::PlayerInput, [&](const safemode::EventData& data) {
            heard += engine::KeyToText(*safemode::Payload<PlayerInputType>(data)) + " ";
        });
    auto& input = engine::Create("input").Add<MerrowinPlayerInput>();
    input.OnButtonDown(true);
    input.OnButtonDown(true);
    host.RunFor(0.5);
    input.OnButtonDown(false);
    input.OnButtonUp(true);
    input.OnButtonUp(false);
    EXPECT_EQ(heard, "PressUp HoldUp PressDown ReleaseUp ReleaseDown ");
}

}  // namespace game::merrowin
