#include "engine/time/Task.h"

#include <gtest/gtest.h>

#include "../../Await.h"
#include "engine/base/AtLoad.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/time/FrameLoop.h"
#include "engine/time/Workers.h"

using namespace engine;

namespace {

std::string out;

Task<int> Slow(int result, int frames = 1) {
    while (frames-- > 0) co_await NextFrame();
    co_return result;
}
Task<int> Broken(int frames) {
    while (frames-- > 0) co_await NextFrame();
    throw std::runtime_error("broken");
}
Task<> Note(char c, Task<int> of) {
    try {
        const int result = co_await of;
        out += c + std::to_string(result);
    } catch (const Cancelled&) { out += c + std::string("-"); } catch (const std::exception&) {
        out += c + std::string("!");
    }
}
Task<int> Patient(CancelToken token) {
    co_await Seconds(100);
    co_return 1;
}

class Shop : public Component {
public:
    Task<int> Price() {
        co_await Seconds(100);
        co_return 3;
    }
    DESCRIBED(Shop)
};
AT_LOAD(RegisterType<Shop>());

struct TaskTest : testing::Test {
    TaskTest() { out.clear(); }
    ~TaskTest() override { PerRunBase::EndRun(); }
    void Frame() { TheFrameLoop().Run(0.1); }
    LogCapture log;
};

TEST_F(TaskTest, ManyMayAwaitItAlsoAfterItsEnd) {
    const Task<int> task = Slow(7);
    Note('a', task);
    Note('b', task);
    EXPECT_THROW(task.Result(), std::logic_error);
    Frame();
    EXPECT_EQ(out, "a7b7") << "those who await go on at once";
    Note('c', task);
    EXPECT_EQ(out, "a7b7c7");
    EXPECT_EQ(task.Result(), 7);
}

TEST_F(TaskTest, AnErrorIsLoggedOnlyWhenNobodyAwaits) {
    Note('a', Broken(1));
    const Task<int> kept = Broken(0);
    Note('b', kept);
    Frame();
    EXPECT_EQ(out, "b!a!");
    EXPECT_TRUE(log.lines.empty());
    Broken(1);
    Frame();
    EXPECT_TRUE(log.Has("broken"));
}

TEST_F(TaskTest, ATokenEndsTheWaitAtOnceAndLinksPassItOn) {
    const CancelSource outer;
    const CancelSource inner{outer.Token(), CancelToken()};
    Note('a', Patient(inner.Token()));
    Note('b', Patient(outer.Token()));
    inner.Cancel();
    EXPECT_EQ(out, "a-");
    EXPECT_FALSE(outer.IsCancelled());
    outer.Cancel();
    EXPECT_EQ(out, "a-b-");
    Note('c', Patient(outer.Token()));
    EXPECT_EQ(out, "a-b-c-") << "cancelled before: its first wait throws";
    EXPECT_EQ(TheRoutines().Count(), 0u);
}

TEST_F(TaskTest, OfAComponentEndsWithIt) {
    Entity& e = Create("shop");
    auto& shop = e.Add<Shop>();
    const CancelToken life = shop.LifeToken();
    Note('a', shop.Price());
    Note('b', Patient(life));
    e.SetActive(false);
    Frame();
    EXPECT_EQ(out, "");
    Destroy(e);
    EXPECT_EQ(out, "a-b-");
    EXPECT_TRUE(life.IsCancelled());
}

TEST_F(TaskTest, NobodyGoesOnWhenTheRunEnds) {
    struct Leaving {
        ~Leaving() { out += 'x'; }
    };
    const auto wait = [](TaskSource<> answer) -> Task<> {
        const Leaving leaving;
        out += '1';
        co_await answer.Task();
        out += '2';
    };
    const TaskSource<> answer;
    const Task<> asked = wait(answer);
    asked.Then([] { out += '3'; });
    Note('a', Slow(7));
    TheRoutines().Close();
    EXPECT_EQ(out, "1x");
    answer.Complete();
    wait(answer);
    EXPECT_EQ(out, "1x1x") << "what begins now comes to its first wait";
    EXPECT_EQ(TheRoutines().Count(), 0u);
}

TEST_F(TaskTest, TheFirstErrorOfAllWinsAndTheOthersRunOn) {
    const Task<int> slow = Slow(3, 3);
    const auto bad = WhenAll(std::vector{slow, Broken(1), Broken(2)});
    const auto good = WhenAll(slow, Slow(4, 1));
    const auto first = WhenAny(std::vector{slow, Slow(5, 2)});
    Frame();
    EXPECT_TRUE(bad.Failed());
    EXPECT_FALSE(slow.Done());
    Frame();
    Frame();
    EXPECT_EQ(good.Result(), std::tuple(3, 4));
    EXPECT_EQ(first.Result(), 1u);
    EXPECT_TRUE(WhenAll(std::vector<Task<>>()).Done());
}

TEST_F(TaskTest, WorkComesBackToTheMainThread) {
    static bool onMain;
    const Task<> both = []() -> Task<> {
        out += co_await TheWorkers().Run([] { return std::string(MainQueue::OnMainThread() ? "main" : "worker"); });
        onMain = MainQueue::OnMainThread();
        try {
            co_await TheWorkers().Run([] { throw std::runtime_error("broken"); });
        } catch (const std::exception& e) { out += e.what(); }
    }();
    ASSERT_TRUE(Await([&] { return both.Done(); }, [this] { Frame(); }));
    EXPECT_EQ(out, "workerbroken");
    EXPECT_TRUE(onMain);
}

TEST_F(TaskTest, PostedActionsWaitForTheNextFrameWhenPostedWhileDraining) {
    TheMainQueue().Post([] {
        out += 'a';
        TheMainQueue().Post([] { out += 'c'; });
        TheMainQueue().Continue([] { out += 'b'; });
        throw std::runtime_error("broken");
    });
    Frame();
    EXPECT_EQ(out, "ab");
    Frame();
    EXPECT_EQ(out, "abc");
    EXPECT_TRUE(log.Has("broken"));
}

}  // namespace
