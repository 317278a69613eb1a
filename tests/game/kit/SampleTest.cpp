#include "../TestRun.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"

struct Samples : TestRun {
    void Open(const char* scene) {
        engine::TheScenes().Load(scene);
        Frames(1);
        Frames(2);
    }
    // Presses a key; answers how many lines with this text came of it.
    std::ptrdiff_t Press(engine::Key key, std::string_view text) {
        log.lines.clear();
        engine::TheInput().ReportKey(key, true);
        Frames(2);
        engine::TheInput().ReportKey(key, false);
        Frames(2);
        return std::ranges::count_if(log.lines, [&](const auto& l) { return l.text.find(text) != l.text.npos; });
    }
    engine::LogCapture log;
};

TEST_F(Samples, SignalsTravelBetweenScopes) {
    Open("samples/Signals");
    EXPECT_TRUE(log.Has("Signal of type 'ExampleSubcontainerSignal' not declared"));
    EXPECT_TRUE(log.Has("Received signal: Hello from NonSignalBusExample!"));
    using engine::Key;
    EXPECT_EQ(Press(Key::A, "ExampleSignal event fired"), 5);  // both scopes, the subscriber, A and B
    EXPECT_EQ(Press(Key::A, "ExampleSignal event fired"), 4);  // B hears it once
    EXPECT_EQ(Press(Key::S, "fired from ExampleSubContainer"), 1);
    EXPECT_EQ(Press(Key::Digit1, "Keyed Signal 1"), 3);
    EXPECT_EQ(Press(Key::Digit1, "Keyed Signal 1"), 2);
    EXPECT_EQ(Press(Key::Digit2, "SubContainerSignalSubscriberB"), 1);
}

TEST_F(Samples, ContainersServeTheirScene) {
    Open("samples/Containers");

    EXPECT_TRUE(log.Has("Run service logic from : ParentContainerService"));
    EXPECT_TRUE(log.Has("Run service logic from: ChildContainerService"));
    EXPECT_TRUE(log.Has("Test injecting into specific class!"));
    EXPECT_FALSE(log.Has("error"));
}

TEST_F(Samples, FlagsBeforeAndAfterTheFetch) {
    Open("samples/Flags");
    Frames(20);
    EXPECT_TRUE(log.Has("of 102 features are on before the fetch"));
    EXPECT_TRUE(log.Has("of 102 features are on after the fetch"));
    EXPECT_TRUE(log.Has("the game scope is there"));
}
