#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/files/Resources.h"
#include "engine/host/Host.h"
#include "engine/host/ScreenCheck.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/AudioSource.h"
#include "game/safemode/kit/play/SafeModeGameplayCore.h"
#include "game/safemode/kit/play/SafeModeHitSound.h"
#include "game/safemode/merrowin/MerrowinPlayerInput.h"
#include "game/safemode/merrowin/menu/MerrowinSpawnLevel.h"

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

TEST(Merrowin, KeysPressedInAPauseSpoilNoNote) {
    using safemode::SafeModeEventID;
    using safemode::SafeModeEventManager;
    const engine::LogCapture log;
    engine::Host host({.headless = true, .scene = "merrowin/SafeMode_Merrowin_Gameplay"});
    host.RunFor(1);
    const safemode::SafeModeGameplayCore& play = *safemode::SafeModeGameplayCore::Instance();
    const auto* level = engine::TheWorld().FindAny<MerrowinSpawnLevel>();
    ASSERT_FALSE(level->AllNotes().empty());
    const safemode::MerrowinNoteData note = level->AllNotes().front();
    for (int frame = 0; frame < 1200 && play.AudioTime < note.appearTime; ++frame) host.RunFor(1 / 60.0);
    const auto press = [&](engine::Key key) {
        engine::TheInput().ReportKey(key, true);
        engine::TheInput().ReportKey(key, false);
        host.RunFor(1 / 60.0);
    };
    SafeModeEventManager::RaiseEvent(SafeModeEventID::PauseGame);
    press(engine::Key::F);
    press(engine::Key::K);
    SafeModeEventManager::RaiseEvent(SafeModeEventID::ContinueGame);
    press(note.lane == safemode::MerrowinLane::Up ? engine::Key::F : engine::Key::K);
    EXPECT_EQ(play.Result->hitCounts.at(safemode::SafeModeHitResult::Perfect), 1);
    const auto* sound = engine::TheWorld().FindAny<safemode::SafeModeHitSound>();
    ASSERT_TRUE(sound);
    const auto* source = sound->Owner().Get<engine::AudioSource>();
    EXPECT_TRUE(source->Playing() && source->Volume() > 0);  // a hit is heard
}

}  // namespace game::merrowin
