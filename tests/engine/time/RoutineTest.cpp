#include <gtest/gtest.h>

#include "engine/base/AtLoad.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/time/FrameLoop.h"
#include "engine/time/UntilSteady.h"

using namespace engine;

namespace {

std::string told;
struct Trace {
    char c;
    ~Trace() { told += c; }
};

class Actor : public Component {
public:
    int steps = 0;
    bool ready = false;

    Routine Count(int n) {
        for (int i = 0; i < n; ++i) {
            ++steps;
            co_await NextFrame();
        }
    }
    Routine Immediate() {
        ++steps;
        co_return;
    }
    Routine Nested() {
        told += 'a';
        co_await Count(2);
        told += 'b';
        co_await Immediate();
        co_await Until([this] { return ready; });
        told += 'c';
    }
    Routine Failing() {
        co_await NextFrame();
        throw std::runtime_error("broken");
    }
    Routine AwaitingTheCancelled() {
        const TaskSource<> ended;
        ended.Cancel();
        co_await ended.Task();
    }
    Routine Catching() {
        try {
            co_await Failing();
        } catch (const std::exception&) { told += 'x'; }
    }
    Routine BadCondition() {
        try {
            co_await Until([]() -> bool { throw std::runtime_error("bad test"); });
        } catch (const std::exception&) { told += 'u'; }
    }
    Routine SwitchesItselfOff() {
        const Trace trace{'1'};
        co_await NextFrame();
        Owner().SetActive(false);
        told += 'k';
        co_await Count(5);
        told += '!';
    }
    Routine InnerEnds() {
        const Trace trace{'2'};
        co_await NextFrame();
        Destroy(Owner());
        told += 'n';
    }
    Routine OuterEnds() {
        const Trace trace{'3'};
        co_await InnerEnds();
        told += '!';
    }
    Routine Timed(char c, double seconds) {
        co_await Seconds(seconds);
        told += c;
    }
    Routine Steady(double seconds) {
        co_await UntilSteady(seconds, [this] { return ready; });
        told += 's';
    }
    Routine Many(int n) {
        for (int i = 0; i < n; ++i) co_await Immediate();
        told += 'm';
    }
    Routine Joined(Started other) {
        co_await other;
        told += 'j';
    }
    Routine Deep(int depth) {
        if (depth > 0) co_await Deep(depth - 1);
        else co_await NextFrame();
    }
    DESCRIBED(Actor, steps, ready)
};
AT_LOAD(RegisterType<Actor>());

struct RoutineTest : testing::Test {
    RoutineTest() { told.clear(); }
    ~RoutineTest() override { PerRunBase::EndRun(); }
    void Frames(int n, double seconds = 0.1) {
        while (n-- > 0) TheFrameLoop().Run(seconds);
    }
    LogCapture log;
    Entity& entity = Create("actor");
    Actor& a = entity.Add<Actor>();
};

TEST_F(RoutineTest, RunsAtOnceToItsFirstWaitAndThroughNestedOnes) {
    a.Start(a.Nested());
    EXPECT_EQ(told, "a");
    EXPECT_EQ(a.steps, 1);
    Frames(2);
    EXPECT_EQ(told, "ab");
    EXPECT_EQ(a.steps, 3);
    a.ready = true;
    Frames(1);
    EXPECT_EQ(told, "abc");
    EXPECT_EQ(TheRoutines().Count(), 0u);
}

TEST_F(RoutineTest, WakesInStartingOrderWhenItsTimeHasCome) {
    for (char c = 'a'; c < 'f'; ++c) a.Start(a.Timed(c, c == 'c' ? 0.05 : 0.15));
    Frames(1);
    EXPECT_EQ(told, "c");
    Frames(1);
    EXPECT_EQ(told, "cabde");
}

TEST_F(RoutineTest, AConditionMustHoldWithoutABreak) {
    a.Start(a.Steady(0.25));
    a.ready = true;
    Frames(2);
    a.ready = false;
    Frames(1);
    a.ready = true;
    Frames(2);
    EXPECT_EQ(told, "");
    Frames(1);
    EXPECT_EQ(told, "s");
}

TEST_F(RoutineTest, AnErrorGoesToWhoeverAwaitsOtherwiseToTheLog) {
    a.Start(a.Catching());
    a.Start(a.BadCondition());
    Frames(1);
    EXPECT_EQ(told, "xu");
    a.Start(a.AwaitingTheCancelled());  // whoever ended that knows
    Frames(1);
    EXPECT_TRUE(log.lines.empty());
    a.Start(a.Failing());
    Frames(1);
    EXPECT_TRUE(log.Has("broken"));
    EXPECT_TRUE(log.Has("RoutineTest.cpp"));
}

TEST_F(RoutineTest, EndsWithItsComponentAndMayEndItFromInside) {
    a.Start(a.SwitchesItselfOff());
    a.Start(a.Timed('z', 0));
    Frames(1);
    EXPECT_EQ(told, "k1") << "it runs to its next wait, the others go at once";
    entity.SetActive(true);
    told.clear();
    a.Start(a.OuterEnds());
    Frames(1);
    EXPECT_EQ(told, "n23");
    EXPECT_EQ(TheRoutines().Count(), 0u);
}

TEST_F(RoutineTest, AStepOutlivesBeingSwitchedOffButNotTheEnd) {
    a.StartStep(a.Timed('s', 0.05));
    const Started routine = a.Start(a.Timed('r', 0.05));
    entity.SetActive(false);
    EXPECT_TRUE(routine.Done());
    Frames(1);
    EXPECT_EQ(told, "s");
    a.StartStep(a.Timed('t', 0.05));
    Destroy(entity);
    Frames(1);
    EXPECT_EQ(told, "s");
}

TEST_F(RoutineTest, CanBeJoinedEndedAndAskedAboutLater) {
    const Started timed = a.Start(a.Timed('t', 0.15));
    a.Start(a.Joined(timed));
    const Started endless = a.Start(a.Timed('!', 0.1));
    endless.End();
    Frames(2);
    EXPECT_EQ(told, "tj");
    EXPECT_TRUE(timed.Done());
    endless.End();
}

TEST_F(RoutineTest, NeitherManyNorDeepOnesNeedStack) {
    a.Start(a.Many(200'000));
    EXPECT_EQ(told, "m");
    a.Start(a.Deep(20'000));
    Frames(1);
    EXPECT_EQ(TheRoutines().Count(), 0u);
}

TEST_F(RoutineTest, ALambdaKeepsItsCaptures) {
    const std::string big(100, 'g');
    a.Start([big]() -> Routine {
        co_await NextFrame();
        told += big.back();
    });
    Frames(1);
    EXPECT_EQ(told, "g");
}

TEST_F(RoutineTest, ScaledWaitsStandStillWithTheGamesTime) {
    TheClock().scale = 0;
    a.Start(a.Timed('s', 0.1));
    a.Start([]() -> Routine {
        co_await UnscaledSeconds(0.1);
        told += 'u';
    });
    Frames(3);
    EXPECT_EQ(told, "u");
    TheClock().scale = 1;
    Frames(2);
    EXPECT_EQ(told, "us");
}

}  // namespace
