#include "../TestRun.h"
#include "engine/files/Settings.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/widgets/Button.h"

struct SampleScenes : TestRun {
    void Open(const char* scene) {
        engine::TheScenes().Load(scene);
        Frames(1);
        Frames(2);
    }
    // Clicks a button; answers how many lines with this text came of it.
    std::ptrdiff_t Press(const char* button, std::string_view text) {
        log.lines.clear();
        engine::TheWorld().Find(button)->Get<engine::Button>()->Click();
        return std::ranges::count_if(log.lines, [&](const auto& l) { return l.text.find(text) != l.text.npos; });
    }
    engine::LogCapture log;
};

TEST_F(SampleScenes, SignalsTravelBetweenScopes) {
    Open("samples/Signals");
    EXPECT_TRUE(log.Has("Signal of type 'ExampleSubcontainerSignal' not declared"));
    EXPECT_TRUE(log.Has("Received signal: Hello from NonSignalBusExample!"));
    EXPECT_EQ(Press("Outer", "ExampleSignal event fired"), 5);  // both scopes, the subscriber, A and B
    EXPECT_EQ(Press("Outer", "ExampleSignal event fired"), 4);  // B hears it once
    EXPECT_EQ(Press("Inner", "fired from ExampleSubContainer"), 1);
    EXPECT_EQ(Press("Key 1", "Keyed Signal 1"), 3);
    EXPECT_EQ(Press("Key 1", "Keyed Signal 1"), 2);
    EXPECT_EQ(Press("Key 2", "SubContainerSignalSubscriberB"), 1);
}

TEST_F(SampleScenes, ContainersServeTheirScene) {
    Open("samples/Containers");

    EXPECT_TRUE(log.Has("Run service logic from : ParentContainerService"));
    EXPECT_TRUE(log.Has("Run service logic from: ChildContainerService"));
    EXPECT_TRUE(log.Has("Test injecting into specific class!"));
    EXPECT_EQ(
        std::ranges::count(
            log.lines, "<b><color=#00FF00>[ExampleLogger]</color></b> MovingObject created using MovingObjectFactory",
            &engine::LogLine::text),
        10);
    EXPECT_FALSE(log.Has("error"));
}

TEST_F(SampleScenes, FlagsBeforeAndAfterTheFetch) {
    engine::TheSettings().Set("remote_config.source", "");  // answers at once
    Open("samples/Flags");
    Frames(20);
    EXPECT_TRUE(log.Has("of 102 features are on before the fetch"));
    EXPECT_TRUE(log.Has("of 102 features are on after the fetch"));
    EXPECT_TRUE(log.Has("the game scope is there"));
}
