#include <gtest/gtest.h>

#include "engine/host/Host.h"
#include "engine/host/ScreenCheck.h"
#include "engine/host/ScriptCommands.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/brawnlark/play/BeatsManager.h"
#include "game/safemode/brawnlark/play/EMoveCompletionType.h"
#include "game/safemode/brawnlark/play/MovesManager.h"
#include "game/safemode/brawnlark/play/ScoreSingleton.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace game::brawnlark {
namespace {

struct Brawnlark : testing::Test {
    Brawnlark() {
        safemode::SafeModeEventManager::Subscribe(
            safemode::SafeModeEventID::OnNoteHit, [this](const safemode::EventData& data) {
                heard += engine::KeyToText(*safemode::Payload<EMoveCompletionType>(data)) + " ";
            });
    }
    static MovesManager& Moves() { return *engine::TheWorld().FindAny<MovesManager>(); }
    // Until the song is at a beat, as the player hears it.
    void RunTo(float beat) {
        while (BeatsManager::SongPositionInBeats() - Moves().inputDelay < beat) host.RunFor(1.0 / 60);
    }
    static void Press(PlayerInputType button) {
        safemode::SafeModeEventManager::RaiseEvent(safemode::SafeModeEventID::PlayerInput, {button});
    }
    static bool Sees(const std::string& text) {
        const std::vector<std::string> texts = engine::TextsSeen();
        return std::ranges::find(texts, text) != texts.end();
    }
    engine::Host host{{.headless = true, .scene = "brawnlark/Brawnlark_GamePlay"}};
    std::string heard;
};

}  // namespace

TEST_F(Brawnlark, PerfectMovesEarnTheGradeSTwice) {
    for (int round = 0; round < 2; ++round) {
        heard.clear();
        engine::FindScriptCommand("brawnlark")({});
        host.RunFor(102);
        EXPECT_TRUE(engine::TheScenes().Find("brawnlark/Brawnlark_End"));
        EXPECT_EQ(ScoreSingleton::Score(), 10960);
        EXPECT_EQ(std::ranges::count(heard, ' '), 97);
        EXPECT_TRUE(Sees("She said yes!"));
        engine::TheWorld().Find("Retry")->Get<engine::Button>()->Click();
        host.RunFor(1.5);
    }
}

// The first moves are due at beats 12 and 14, the third at 20.
TEST_F(Brawnlark, JudgesJustInsideAndOutsideEachWindow) {
    const auto press = [&](float beat, PlayerInputType button) {
        RunTo(beat);
        Press(button);
        return std::exchange(heard, "");
    };
    EXPECT_EQ(press(11.7f, PlayerInputType::Space), "");
    EXPECT_EQ(press(11.78f, PlayerInputType::Space), "Early ");
    EXPECT_EQ(press(14.08f, PlayerInputType::Space), "Perfect ");
    EXPECT_EQ(press(19.9f, PlayerInputType::Space), "Wrong ");  // she had shown the left one
    EXPECT_EQ(press(22.13f, PlayerInputType::Space), "Late ");
    EXPECT_EQ(press(22.2f, PlayerInputType::Space), "");
    RunTo(28.1f);
    EXPECT_EQ(std::exchange(heard, ""), "");
    RunTo(28.2f);
    EXPECT_EQ(heard, "Missed ");
}

TEST_F(Brawnlark, TheSongGrowsWithTheHype) {
    host.RunFor(3);
    auto& music = *engine::TheWorld().Find("Song")->Get<engine::AudioSource>();
    EXPECT_TRUE(music.Playing());
    EXPECT_FLOAT_EQ(music.Volume(), 0.15f);
    const auto hit = [](EMoveCompletionType completion, int times) {
        for (int i = 0; i < times; ++i) {
            safemode::SafeModeEventManager::RaiseEvent(safemode::SafeModeEventID::OnNoteHit, {completion});
        }
    };
    const auto expect = [&](float volume, float reverb) {
        EXPECT_FLOAT_EQ(music.Volume(), volume);
        EXPECT_EQ(music.Reverb(), reverb);
    };
    hit(EMoveCompletionType::Perfect, 5);  // 200 is not yet more than 200
    expect(0.15f, -10000);
    hit(EMoveCompletionType::Late, 1);
    expect(0.18f, -2000);
    hit(EMoveCompletionType::Perfect, 20);
    expect(0.22f, -1000);
    hit(EMoveCompletionType::Missed, 4);  // from 600, the most, to 400
    expect(0.18f, -2000);
    hit(EMoveCompletionType::Wrong, 20);
    expect(0.15f, -10000);
}

}  // namespace game::brawnlark
