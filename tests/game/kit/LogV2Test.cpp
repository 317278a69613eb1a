#include "game/kit/logging/LogV2.h"

#include "../TestRun.h"

using namespace game;

struct LogV2Test : TestRun {};

TEST_F(LogV2Test, TagsDecideWhatIsPrinted) {
    engine::LogCapture log;
    LogV2::Log("hello");
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_EQ(log.lines[0].text, "<b><color=#0000ffff>[dev]               </color></b>hello");

    LogV2::Init();
    LogV2::Log("hidden");
    LogV2::LogWarning("shown", true);
    EXPECT_EQ(log.lines.size(), 2u);

    LogV2::SetTagHash({{"dev", "ads"}});
    NextRun();
    const engine::LogCapture later;
    LogV2::Init();  // the tags were kept
    LogV2::LogError("ads", "no fill");
    EXPECT_EQ(later.lines.back().text, "<b><color=#a52a2aff>[ads]               </color></b>no fill");
    EXPECT_EQ(later.lines.back().level, engine::LogLevel::Error);
    EXPECT_EQ(LogV2::GetColorTag(6), "#0000ffff");
    EXPECT_EQ(LogV2::GetTag("a-tag-of-21-characters"), "[a-tag-of-21-characters]");
}

TEST_F(LogV2Test, CollectedLinesAreOneEntry) {
    engine::LogCapture log;
    LogV2::LogAppend("too early");
    LogV2::Init({{"loading_time"}});
    LogV2::LogAppend("songs");
    LogV2::LogAppend("packs", true);
    LogV2::LogEnd(LogType::Log, "loading_time", false);
    LogV2::LogAppend("dropped");
    LogV2::LogEnd(LogType::Exception, "loading_time", false);
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_TRUE(log.Has("songs\npacks\n\n\n\n\n"));
    EXPECT_FALSE(log.Has("dropped"));
}
