#include "../TestRun.h"
#include "engine/input/Touch.h"
#include "game/devtools/console/ConsoleCommands.h"
#include "game/devtools/console/ConsoleWindow.h"
#include "game/devtools/console/GMLogger.h"
#include "game/devtools/console/MaskSecrets.h"
#include "game/devtools/panel/SecretGesture.h"
#include "game/devtools/panel/log/GMLogFile.h"
#include "game/devtools/panel/log/LogHistory.h"
#include "game/devtools/panel/play/GMCreative.h"

using namespace game;

namespace {

struct PanelTest : TestRun {
    engine::LogCapture log;
};

struct Finger {
    CircleGesture gesture;
    bool opened = false;
    void At(engine::Vec2 place, engine::TouchPhase phase = engine::TouchPhase::Moved, std::size_t fingers = 1) {
        engine::Touch touch;
        touch.phase = phase;
        touch.position = place;
        opened |= gesture.Follow(std::vector(fingers, touch), {1080, 1920});
    }
    void Circle(float radius, float part = 1) {
        for (int i = 0; i <= 36; ++i) {
            const float angle = glm::two_pi<float>() * part * static_cast<float>(i) / 36;
            At(engine::Vec2(500) + radius * engine::Vec2(std::cos(angle), std::sin(angle)));
        }
        Lift();
    }
    void Lift() {
        At({}, engine::TouchPhase::Ended);
        At({}, engine::TouchPhase::Ended, 0);  // the frames between two strokes
    }
};

}  // namespace

TEST_F(PanelTest, OpensWithTheTenthTap) {
    TapSequence taps;
    for (int i = 0; i < 9; ++i) EXPECT_FALSE(taps.Tap(0));
    EXPECT_FALSE(taps.Tap(1));
    EXPECT_FALSE(taps.Tap(-1));
    EXPECT_TRUE(taps.Tap(0));
    EXPECT_TRUE(taps.Tap(0));
    taps.Reset();
    EXPECT_FALSE(taps.Tap(0));
}

TEST_F(PanelTest, OpensWithTheTenthCircle) {
    Finger finger;
    for (int i = 0; i < 9; ++i) finger.Circle(200);
    finger.Circle(200, 0.5f);  // comes back to nowhere
    finger.Circle(80);         // too small
    EXPECT_FALSE(finger.opened);
    finger.Circle(200);
    EXPECT_TRUE(finger.opened);

    Finger second;
    for (int i = 0; i < 9; ++i) second.Circle(200);
    second.At({}, engine::TouchPhase::Moved, 2);  // begins the count anew
    second.Circle(200);
    EXPECT_FALSE(second.opened);

    Finger sharp;
    for (int i = 0; i < 9; ++i) sharp.Circle(200);
    for (int i = 0; i < 20; ++i) sharp.At({i % 2 ? 100 : 300, 100});
    sharp.Lift();
    sharp.Circle(200);
    EXPECT_FALSE(sharp.opened);
}

TEST_F(PanelTest, ShowsTheNewestLinesAndKeepsFew) {
    LogHistory history;
    for (int i = 0; i < 10'000; ++i) engine::Log("line " + std::to_string(i));
    EXPECT_EQ(history.Lines().size(), LogHistory::kMost);
    engine::LogWarning("dry");
    engine::LogError(std::string(1500, 'x'));
    using Filter = LogHistory::Filter;
    std::vector<std::string> all = history.Entries(Filter::VERBOSE, false, 20);
    ASSERT_EQ(all.size(), 21u);
    EXPECT_TRUE(all[0].starts_with(std::string(999, 'x') + "\n... (limit show)\n")) << all[0];
    EXPECT_TRUE(all[1].starts_with("<color=gold>dry\n</color>"));
    EXPECT_EQ(history.Entries(Filter::WARNING, false, 20).size(), 1u);
    EXPECT_EQ(history.Entries(Filter::EXCEPTION, false, 20).size(), 0u);
    LogV2::LogException(std::runtime_error("broken"));
    EXPECT_EQ(history.Entries(Filter::EXCEPTION, false, 20).size(), 1u);
    history.Add({LogType::Log, "traced", "here"});
    EXPECT_NE(history.Entries(Filter::INFO, true, 0).at(0).find("<= here"), std::string::npos);
}

TEST_F(PanelTest, ReadsLogFiles) {
    EXPECT_TRUE(GMLogFile::ReadlogFileIrons().empty());
    engine::TheDataFolder().Write(GMLogFile::PATH_LOG_IRONS, "a\nb\n\nc\n\nunfinished\n");
    EXPECT_EQ(GMLogFile::ReadlogFileIrons(), (std::vector<std::string>{"c\n\n", "a\nb\n\n"}));
    engine::TheDataFolder().Write(GMLogFile::PATH_LOG_LOADING_TIME, "of an earlier run");
    GMLogFile::AppendLogFileLoadingStep("songs 0.2");
    GMLogFile::AppendLogFileLoadingStep("profile 0.1");
    EXPECT_EQ(GMLogFile::ReadlogFileLoadingStep(), "songs 0.2\nprofile 0.1\n");
}

TEST_F(PanelTest, HidesSecrets) {
    EXPECT_EQ(MaskSecrets("access_key_ranking", "abc"), "***");
    EXPECT_EQ(MaskSecrets("globalConfig", R"({"passwordGM": "27\"01", "speed": "2", "ApiKey":"x"})"),
              R"({"passwordGM": "***", "speed": "2", "ApiKey":"***"})");
    EXPECT_EQ(MaskSecrets("speed", "2"), "2");
    EXPECT_EQ(MaskSecrets("all", R"({"passwordGM": 270113, "appKeys": ["a", "b"], "next": 1})"),
              R"({"passwordGM": "***", "appKeys": "***", "next": 1})");
    EXPECT_EQ(MaskSecrets("text", R"("{\"passwordGM\":\"270113\",\"next\":1}")"),
              R"("{\"passwordGM\":"***",\"next\":1}")");

    ConsoleCommands::AddCommandProvider({Operation("Join", [](std::string, std::string) {}, {"server", "accessKey"})});
    for (const char* line : {"join there hidden", "join there hidden more", "say [JOIN there hidden]"}) {
        EXPECT_EQ(ConsoleCommands::ExecuteCommand(line).find("hidden"), std::string::npos) << line;
    }
    EXPECT_TRUE(log.Has("Execute:join ***"));
    EXPECT_FALSE(log.Has("hidden"));
}

TEST_F(PanelTest, ReadsTrialLooksByTheirColumns) {
    const auto look = GMCreativeDataItem::ReadData("7\tNight\tbg\t\t\t\t\t1\tx\tshort\tlong\t\tred;blue\tmore\t");
    EXPECT_EQ(look.themeid, 7);
    EXPECT_EQ(look.background_1, "N/A");
    EXPECT_TRUE(look.enableMoodChangeTransitionFX);
    EXPECT_FALSE(look.enableChorusMoodChange);
    EXPECT_EQ(look.sliderTilecolor, "red;blue");
    EXPECT_EQ(std::ranges::count_if(log.lines, [](const auto& line) { return line.level == engine::LogLevel::Error; }),
              1);
    EXPECT_EQ(GMCreativeDataItem::ReadData("x\tShort").tileDefault, "N/A");
}

TEST_F(PanelTest, TheConsoleKeepsItsLatestLines) {
    ConsoleCommands::AddCommandProvider({Operation("say", [](std::string text) { return text; }, {"text"})});
    ConsoleWindow& console = ConsoleWindow::Instance();
    for (int i = 0; i < 25; ++i) console.Enter("say " + std::to_string(i));
    ASSERT_EQ(console.Lines(ConsoleWindow::DEFAULT).size(), 20u);
    EXPECT_EQ(console.Lines(ConsoleWindow::DEFAULT).front().message, "5");
    EXPECT_EQ(console.FromHistory(-1), "say 24");
    EXPECT_EQ(console.FromHistory(-1), "say 23");
    console.Enter("?");  // what came after 23 is forgotten
    EXPECT_EQ(console.FromHistory(-2), "say 22");
    EXPECT_EQ(console.Lines(ConsoleWindow::SYSTEM).size(), 1u);
    console.ClearLog({});
    console.LogMessage("red", {}, ConsoleWindow::MessageTypes::Error);
    console.LogMessage("own", {}, {}, engine::Color{1, 0, 0.5f, 1});
    EXPECT_EQ(
        ConsoleWindow::LogText(console.Lines(ConsoleWindow::DEFAULT)),
        ">> [error]red[/error]\n"
        ">> [customColor(RGBA(1.000, 0.000, 0.500, 1.000))]own[/customColor(RGBA(1.000, 0.000, 0.500, 1.000))]\n");
    const WatchInt watched("tiles", 3);
    EXPECT_EQ(watched.GetValue(), "3");
    EXPECT_THROW(WatchBool("tiles"), std::invalid_argument);
    console.Show(ConsoleWindow::ShowMode::Full);
    Frames(120);
    console.ToogleShow(false);
    EXPECT_EQ(console.showMode(), ConsoleWindow::ShowMode::Full);  // until it is out of sight
    Frames(120);
    EXPECT_EQ(console.showMode(), ConsoleWindow::ShowMode::Hide);
    EXPECT_FALSE(console.Enabled());
}

TEST_F(PanelTest, LoggersTellTheirReceivers) {
    struct Receiver : GMLogger::ILogProvider {
        void Log(GMLogger::LogType, const std::string& sender, const std::string& group, const std::string& message,
                 const std::string& meta, const std::string& callStack) override {
            heard.push_back(sender + "|" + group + "|" + message + "|" + meta.substr(0, meta.find(',')) + "|" +
                            callStack.substr(0, callStack.find(" (")));
        }
        std::vector<std::string> heard;
    } receiver;
    GMLogger::TheSettings().logProviders = {&receiver};
    GMLogger::TheSettings().enabled[1] = false;
    GMLogger::GetLogger("Shop").Info("closed");
    GMLogger::GetLogger("Shop").Warn("no prices");
    GMLogger::GetLogger("Shop").Exception("broken", std::runtime_error("disk"));
    ASSERT_EQ(receiver.heard.size(), 2u);
    EXPECT_EQ(receiver.heard[0], "[Shop] ||no prices|[Shop] WARN|");
    EXPECT_EQ(receiver.heard[1], "[Shop] ||broken\nstd::runtime_error: disk\n|[Shop] ERROR|");
    EXPECT_EQ(GMLogger::FormatCallstack("no call"), "no call");
    EXPECT_EQ(GMLogger::BreakMessageAndFormatCallstack("Shop:Open () (at Shop.cs:12)\n").second,
              "$@Shop:Open () (at Shop.cs:12)\n");
}
