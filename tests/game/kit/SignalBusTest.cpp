#include "../TestRun.h"

#include "game/kit/signals/SignalBusRegistration.h"

using namespace game;

namespace {

struct Note {
    std::string text;
};
struct Undeclared {};

// Writes down who was called.
struct Listener {
    std::string* heard;
    char name;
    std::function<void()> then = [] {};
    void On(const Note&) {
        *heard += name;
        then();
    }
    engine::Delegate<void(const Note&)> Handler() { return {this, &Listener::On}; }
};

std::shared_ptr<Container> Scope(std::shared_ptr<Container> parent, bool declares) {
    ContainerBuilder builder;
    RegisterSignalBus(builder);
    if (declares) DeclareSignal<Note>(builder);
    return builder.Build(std::move(parent));
}

}  // namespace

TEST(SignalBus, HandlersTakeTheFreePlaces) {
    SignalBus bus;
    bus.DeclareSignal<Note>();
    std::string heard;
    Listener a{&heard, 'A'}, b{&heard, 'B'}, c{&heard, 'C'}, d{&heard, 'D'}, e{&heard, 'E'};
    for (Listener* one : {&a, &b, &c}) bus.Subscribe<Note>(one->Handler());
    bus.Fire(Note{});
    bus.Unsubscribe<Note>(b.Handler());
    for (Listener* one : {&d, &e}) bus.Subscribe<Note>(one->Handler());
    bus.Fire(Note{});
    EXPECT_EQ(heard, "ABCAECD");

    heard.clear();
    a.then = [&] { bus.Unsubscribe<Note>(e.Handler()); };
    c.then = [] { throw std::runtime_error("enough"); };
    engine::LogCapture log;
    EXPECT_THROW(bus.Fire(Note{}), std::runtime_error);
    EXPECT_EQ(heard, "AC");
}

TEST(SignalBus, TheNearestDeclarationCarriesTheSignal) {
    const auto project = Scope(nullptr, true), scene = Scope(project, true), plain = Scope(project, false);
    std::string heard;
    Listener outer{&heard, 'O'}, inner{&heard, 'I'}, guest{&heard, 'G'};
    project->Resolve<SignalBus>().Subscribe<Note>(outer.Handler());
    scene->Resolve<SignalBus>().Subscribe<Note>(inner.Handler());
    plain->Resolve<SignalBus>().Subscribe<Note>(guest.Handler());
    scene->Resolve<SignalBus>().Fire(Note{});
    EXPECT_EQ(heard, "I");
    plain->Resolve<SignalBus>().Fire(Note{});
    EXPECT_EQ(heard, "IOG");
    plain->Resolve<SignalBus>().Dispose();  // ends what was subscribed through it
    project->Resolve<SignalBus>().Fire(Note{});
    EXPECT_EQ(heard, "IOGO");
    EXPECT_THROW(plain->Resolve<SignalBus>().Fire(Note{}), ObjectDisposed);
}

TEST(SignalBus, MayLieInsideAnotherThanTheNearest) {
    const auto project = Scope(nullptr, true), scene = Scope(project, true);
    ContainerBuilder builder;
    RegisterSignalBus(builder, &project->Resolve<SignalBus>());
    const auto popup = builder.Build(scene);
    std::string heard;
    Listener outer{&heard, 'O'}, inner{&heard, 'I'};
    project->Resolve<SignalBus>().Subscribe<Note>(outer.Handler());
    scene->Resolve<SignalBus>().Subscribe<Note>(inner.Handler());
    popup->Resolve<SignalBus>().Fire(Note{});
    EXPECT_EQ(heard, "O");
}

TEST(SignalBus, SaysWhatIsMissing) {
    const auto inner = Scope(Scope(nullptr, false), false);
    engine::LogCapture log;
    inner->Resolve<SignalBus>().Fire(Undeclared{});
    ASSERT_EQ(log.lines.size(), 2u);
    EXPECT_EQ(log.lines[0].text,
              "SignalBus: Signal of type 'Undeclared' not declared in this container or any parent container.");

    SignalBus bus;
    bus.DeclareSignal<Note>();
    std::string heard;
    Listener twice{&heard, 'T'};
    bus.Subscribe<Note>(twice.Handler());
    bus.Subscribe<Note>(twice.Handler());
    EXPECT_TRUE(log.Has("already exists"));
    bus.Unsubscribe<Note>(twice.Handler());  // the first only
    bus.Fire(Note{});
    EXPECT_EQ(heard, "T");
    bus.Unsubscribe<Note>(twice.Handler());
    EXPECT_TRUE(log.Has("No subscription found"));
}

TEST(SignalBus, KeysSelectTheHandlers) {
    SignalBus bus;
    bus.DeclareSignal<std::string, Note>();
    std::string heard;
    Listener one{&heard, '1'}, two{&heard, '2'};
    bus.Subscribe<std::string, Note>("one", one.Handler());
    bus.Subscribe<std::string, Note>("two", two.Handler());
    bus.Fire(std::string("two"), Note{});
    bus.Unsubscribe<std::string, Note>("two", two.Handler());
    bus.Fire(std::string("two"), Note{});
    EXPECT_EQ(heard, "2");
}

struct AsyncSignals : TestRun {
    engine::Task<> Slow(Note note, engine::CancelToken) {
        co_await engine::Seconds(1);
        heard += note.text;
        if (note.text == "bad") throw std::runtime_error("bad");
    }
    engine::Task<> Quick(Note, engine::CancelToken) {
        heard += "quick ";
        co_return;
    }
    std::string heard;
};

TEST_F(AsyncSignals, AreOverWhenAllHandlersAre) {
    SignalBus bus;
    bus.DeclareSignal<Note>(true);
    bus.SubscribeAsync<Note>({this, &AsyncSignals::Slow});
    bus.SubscribeAsync<Note>({this, &AsyncSignals::Quick});
    const auto good = bus.FireAsync(Note{"slow "}), bad = bus.FireAsync(Note{"bad"});
    bus.Fire(Note{"not for them"});
    Frames(2, 0.1);
    EXPECT_FALSE(good.Done());
    Frames(10, 0.1);
    EXPECT_TRUE(good.Done() && !good.Failed());
    EXPECT_THROW(bad.Result(), std::runtime_error);
    EXPECT_EQ(heard, "quick quick slow bad");
}

TEST_F(AsyncSignals, MustBeDeclaredSo) {
    SignalBus bus;
    bus.DeclareSignal<Note>();
    bus.DeclareSignal<Note>(true);  // the first one stays
    EXPECT_THROW(bus.SubscribeAsync<Note>({this, &AsyncSignals::Quick}), AsyncNotEnabled);
    EXPECT_THROW(bus.FireAsync(Note{}).Result(), AsyncNotEnabled);
    const engine::LogCapture log;
    EXPECT_FALSE(bus.FireAsync(Undeclared{}).Failed());
}
