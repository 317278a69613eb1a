#include "engine/base/events/Event.h"

#include <gtest/gtest.h>

#include "engine/base/AtLoad.h"
#include "engine/base/PerRun.h"
#include "engine/scene/World.h"

using namespace engine;

namespace {

class Source : public Component {
public:
    Event<int> sent;
    DESCRIBED(Source, sent)
};
class Sink : public Component {
public:
    int got = 0;
    Event<int>* event = nullptr;
    Ref<Entity> kill;
    bool once = false;
    void Take(int v) {
        got += v;
        if (once) *event -= {this, &Sink::Take};
        if (kill) Destroy(*kill);
    }
    void Again(int v) {
        got += v;
        if (v < 5) (*event)(v + 1);
    }
    void Adder(int) { *event += {this, &Sink::Take}; }
    DESCRIBED(Sink, got, Take)
};
AT_LOAD(RegisterType<Source>() && RegisterType<Sink>());

struct EventTest : testing::Test {
    EventTest() {
        for (Sink*& s : sinks) {
            s = &Create("sink").Add<Sink>();
            s->event = &source.sent;
            source.sent += {s, &Sink::Take};
        }
    }
    ~EventTest() override { PerRunBase::EndRun(); }
    Source& source = Create("source").Add<Source>();
    std::array<Sink*, 4> sinks{};
};

TEST_F(EventTest, DelegatesAreEqualWhenTheyCallTheSame) {
    using Call = Delegate<void(int)>;
    EXPECT_TRUE(Call(sinks[0], &Sink::Take) == Call(sinks[0], &Sink::Take));
    EXPECT_FALSE(Call(sinks[0], &Sink::Take) == Call(sinks[1], &Sink::Take));
    EXPECT_FALSE(Call(sinks[0], &Sink::Take) == Call(sinks[0], &Sink::Again));
}

TEST_F(EventTest, ARaiseWalksTheListAsItStoodWithoutTheDead) {
    sinks[0]->once = true;
    sinks[1]->kill = sinks[2]->Owner();
    sinks[3]->event = &source.sent;
    source.sent += {sinks[3], &Sink::Adder};
    source.sent(1);
    EXPECT_EQ(sinks[0]->got, 1);
    EXPECT_EQ(sinks[2]->got, 0) << "a destroyed component falls silent at once";
    EXPECT_EQ(sinks[3]->got, 1) << "what is added meanwhile waits for the next raise";
    source.sent(1);
    EXPECT_EQ(sinks[0]->got, 1);
    EXPECT_EQ(sinks[3]->got, 3) << "one handler may stand in it twice";
}

TEST_F(EventTest, RemovedMeanwhileIsStillCalledThisTime) {
    source.sent.Clear();
    source.sent += [this](int) { source.sent -= {sinks[0], &Sink::Take}; };
    source.sent += {sinks[0], &Sink::Take};
    source.sent(1);
    source.sent(1);
    EXPECT_EQ(sinks[0]->got, 1);
}

TEST_F(EventTest, MayBeRaisedAgainAndDestroyedWhileRaised) {
    source.sent += {sinks[0], &Sink::Again};
    source.sent(1);
    EXPECT_EQ(sinks[1]->got, 15);
    sinks[0]->kill = source.Owner();
    source.sent(9);
    EXPECT_EQ(sinks[3]->got, 15 + 9);

    auto* plain = new Event<int>;  // its memory really goes
    int after = 0;
    *plain += [&](int) { delete plain; };
    *plain += [&](int) { ++after; };
    (*plain)(1);
    EXPECT_EQ(after, 1);
}

TEST_F(EventTest, BindingsStayWhenHandlersAreCleared) {
    source.sent.Bind({Ref<Sink>(sinks[0]).Raw(), TypeOf<Sink>().Method("Take"), {}});
    source.sent.Bind({Ref<Sink>(sinks[1]).Raw(), TypeOf<Sink>().Method("Take"), {Argument(40)}});
    source.sent.Clear();
    source.sent(2);
    EXPECT_EQ(sinks[0]->got, 2) << "the event's own value";
    EXPECT_EQ(sinks[1]->got, 40) << "the fixed one";
}

}  // namespace
