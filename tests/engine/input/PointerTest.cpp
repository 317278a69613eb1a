#include <gtest/gtest.h>

#include <random>

#include "engine/base/AtLoad.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/input/PointerModule.h"
#include "engine/input/Pointers.h"
#include "engine/scene/World.h"
#include "engine/time/FrameLoop.h"

using namespace engine;

namespace {

std::string events;  // "a:down a:up"
void Note(const Component& c, const char* what) { events += (events.empty() ? "" : " ") + c.Owner().name + ":" + what; }

struct Listener : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick {
    void OnPointerEnter(const PointerEvent&) override { Note(*this, "enter"); }
    void OnPointerExit(const PointerEvent&) override { Note(*this, "exit"); }
    void OnPointerDown(const PointerEvent&) override { Note(*this, "down"); }
    void OnPointerUp(const PointerEvent&) override { Note(*this, "up"); }
    void OnPointerClick(const PointerEvent&) override { Note(*this, "click"); }
    DESCRIBED(Listener)
};
struct Failing : Listener {
    void OnPointerDown(const PointerEvent&) override { throw std::runtime_error("broken"); }
    DESCRIBED(Failing)
};
struct Dragged : Component, IBeginDrag, IDrag, IEndDrag {
    void OnBeginDrag(const PointerEvent&) override { Note(*this, "begin"); }
    void OnDrag(const PointerEvent& event) override { Note(*this, event.moved.x > 0 ? "right" : "left"); }
    void OnEndDrag(const PointerEvent&) override { Note(*this, "end"); }
    DESCRIBED(Dragged)
};
AT_LOAD(RegisterType<Listener>() && RegisterType<Failing>() && RegisterType<Dragged>());

// Squares of the screen, 100 pixels wide, each with its object.
struct Squares : IPointerTargets {
    struct Square {
        float x;
        PointerHit hit;
    };
    std::vector<Square> squares;
    std::optional<Vec2> PlaceOf(const Entity&) const override { return {}; }
    void Collect(Vec2 screen, std::vector<PointerHit>& hits) override {
        for (const Square& s : squares) {
            if (s.hit.object && s.hit.object->Active() && screen.x >= s.x && screen.x < s.x + 100)
                hits.push_back(s.hit);
        }
    }
};

struct PointerTest : testing::Test {
    PointerTest() {
        events.clear();
        ThePointers().Add(targets);
    }
    ~PointerTest() override { PerRunBase::EndRun(); }
    Entity& Square(std::string name, float x, float z = 0, Entity* parent = nullptr) {
        Entity& e = Create(std::move(name), parent);
        PointerHit hit;
        hit.object = e;
        hit.z = z;
        targets.squares.push_back({x, hit});
        return e;
    }
    std::string Frame() {
        TheFrameLoop().Run(1 / 60.0);
        return std::exchange(events, {});
    }
    std::string Down(float x) {
        TheInput().ReportDown({}, {x, 50});
        return Frame();
    }
    std::string Move(float x) {
        TheInput().ReportMove({}, {x, 50});
        return Frame();
    }
    std::string Up() {
        TheInput().ReportUp({});
        return Frame();
    }
    Squares targets;
};

TEST_F(PointerTest, ThePressStaysWithItsObjectWhileTheWorldMoves) {
    Square("a", 0).Add<Listener>();
    Square("b", 100).Add<Listener>();
    EXPECT_EQ(Down(50), "a:enter a:down");
    targets.squares[0].x = 100;  // scrolls away under the still finger
    targets.squares[1].x = 0;
    EXPECT_EQ(Frame(), "a:exit b:enter");
    EXPECT_EQ(Up(), "a:up b:exit");
    EXPECT_EQ(Down(50) + " " + Up(), "b:enter b:down b:up b:click b:exit");
}

TEST_F(PointerTest, TheSmallestDifferenceInDepthDecides) {
    Square("back", 0, 3e-7f).Add<Listener>();
    Square("front", 0, 2e-7f).Add<Listener>();
    EXPECT_EQ(Down(50), "front:enter front:down");
    targets.squares[0].hit.sortingOrder = 1;
    EXPECT_EQ(ThePointers().HitsAt({50, 0}).front().object->name, "back");
}

TEST_F(PointerTest, AnObjectWithoutHandlerHandsUpwards) {
    Entity& parent = Create("parent");
    parent.Add<Listener>();
    Square("left", 0, 0, &parent);
    Square("right", 100, 0, &parent);
    EXPECT_EQ(Down(50), "parent:enter parent:down");
    EXPECT_EQ(Move(150), "");  // still over the parent
    EXPECT_EQ(Move(250), "parent:exit");
    EXPECT_EQ(Up(), "parent:up");
}

TEST_F(PointerTest, SwitchingAnObjectOffEndsItsPressForGood) {
    Entity& tile = Square("tile", 0);
    tile.Add<Listener>();
    Down(50);
    tile.SetActive(false);
    tile.SetActive(true);  // a pool hands it out again
    EXPECT_EQ(Up(), "tile:enter tile:exit");
}

TEST_F(PointerTest, AButtonThatGivesWayIsClickedAtItsEdge) {
    Square("panel", 0, 1).Add<Listener>();
    Square("button", 0).Add<Listener>();
    const auto giveWay = [&](float by) { targets.squares[1].x = by; };
    Down(2);
    giveWay(5);  // now the finger is on the panel
    EXPECT_EQ(Frame(), "");
    EXPECT_EQ(Up(), "button:up button:click button:exit");
    giveWay(0);
    Down(2);
    giveWay(80);
    EXPECT_EQ(Move(60), "button:exit panel:enter");  // but it may leave
    EXPECT_EQ(Up(), "button:up panel:exit");
}

TEST_F(PointerTest, TwoThumbsClickAButtonOnce) {
    Square("pay", 0).Add<Listener>();
    const FingerSource second{FingerSource::Is::Screen, 2};
    TheInput().ReportDown(second, {20, 50});
    EXPECT_EQ(Down(50), "pay:enter pay:down pay:enter pay:down");
    TheInput().ReportUp(second);
    EXPECT_EQ(Up(), "pay:up pay:click pay:exit pay:up pay:exit");
}

TEST_F(PointerTest, TheSecondOfTwoQuickTapsIsNotForWhatLiesBehind) {
    Square("cell", 0, 1).Add<Listener>();
    Entity& claim = Square("claim", 0);
    claim.Add<Listener>();
    Square("other", 200).Add<Listener>();
    const auto tap = [&](float x) { return Down(x) + " " + Up(); };
    tap(50);
    claim.SetActive(false);
    EXPECT_EQ(tap(50), "cell:enter cell:exit");
    EXPECT_EQ(tap(250), "other:enter other:down other:up other:click other:exit");
    for (int i = 0; i < 20; ++i) Frame();
    EXPECT_EQ(tap(50), "cell:enter cell:down cell:up cell:click cell:exit");
    EXPECT_EQ(tap(50), "cell:enter cell:down cell:up cell:click cell:exit");  // what stays may be tapped fast
}

TEST_F(PointerTest, AListTakesTheFingerFromItsButton) {
    Entity& list = Create("list");
    list.Add<Dragged>();
    Square("button", 0, 0, &list).Add<Listener>();
    Down(50);
    EXPECT_EQ(Move(52), "");  // a finger may slip a little
    EXPECT_EQ(Move(90), "button:up list:begin list:right");
    EXPECT_EQ(Frame(), "");  // it rests
    EXPECT_EQ(Up(), "list:end button:exit");

    TheInput().ReportDown({}, {50, 50});
    TheInput().ReportMove({}, {90, 50});
    EXPECT_EQ(Up(), "button:enter button:down");
    EXPECT_EQ(Frame(), "button:up list:begin list:right list:end button:exit") << "a swipe in one frame is no tap";
}

TEST_F(PointerTest, AModuleOfTheGameMayHoldTouchesBack) {
    struct Locked : PointerModule {
        bool& locked;
        explicit Locked(bool& l) : locked(l) {}
        void Process() override {
            if (!locked) PointerModule::Process();
        }
    };
    bool locked = false;
    ThePointers().SetModule(std::make_unique<Locked>(locked));
    Square("a", 0).Add<Listener>();
    Down(50);
    locked = true;
    EXPECT_EQ(Up(), "");
    EXPECT_EQ(Down(50), "");
    locked = false;
    EXPECT_EQ(Frame(), "a:up a:exit a:enter");  // the second touch began unseen: it presses nothing
    EXPECT_EQ(Up(), "a:exit");
}

TEST_F(PointerTest, AFailingHandlerEndsOnlyItsOwnCall) {
    Square("a", 0).Add<Failing>();
    LogCapture log;
    Down(50);
    EXPECT_TRUE(log.Has("broken"));
    EXPECT_EQ(Up(), "a:up a:click a:exit");
}

// Handlers that end, hide and wake objects at will, under many fingers: every press still ends in one release at most,
// and in exactly one where its object stayed on.
struct Wild : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick, IDrag {
    static std::mt19937 chance;
    static int all, lost;
    std::map<int, int> presses;  // by finger
    void Act() {
        const auto wild = TheWorld().FindAll<Wild>(Inactive::Include);
        if (wild.empty()) return;
        Entity& other = wild[chance() % wild.size()]->Owner();
        switch (chance() % 12) {
            case 0: Destroy(other); break;
            case 1: other.SetActive(false); break;
            case 2:
            case 3: other.SetActive(true); break;
            case 4: ThePointers().SetEnabled(false); break;
            case 5: throw std::runtime_error("wild");
        }
    }
    void OnDisabled() override { presses.clear(); }
    void OnPointerEnter(const PointerEvent&) override { Act(); }
    void OnPointerExit(const PointerEvent&) override { Act(); }
    void OnPointerDown(const PointerEvent& event) override {
        ++all;
        ++presses[event.finger];
        Act();
    }
    void OnPointerUp(const PointerEvent& event) override {
        lost += --presses[event.finger] < 0;
        Act();
    }
    void OnPointerClick(const PointerEvent&) override { Act(); }
    void OnDrag(const PointerEvent&) override { Act(); }
    DESCRIBED(Wild)
};
std::mt19937 Wild::chance(7);
int Wild::all = 0, Wild::lost = 0;
const bool wildRegistered = RegisterType<Wild>();

TEST_F(PointerTest, WildHandlersLoseNoPress) {
    LogCapture silence;
    auto& chance = Wild::chance;
    for (int frame = 0; frame < 5000; ++frame) {
        if (const auto all = TheWorld().FindAll<Wild>(Inactive::Include); all.size() > 20) Destroy(all[0]->Owner());
        while (TheWorld().FindAll<Wild>().size() < 6) {
            const auto all = TheWorld().FindAll<Wild>();
            Entity* parent = all.empty() || chance() % 2 ? nullptr : &all[chance() % all.size()]->Owner();
            Square("wild", static_cast<float>(chance() % 300), static_cast<float>(chance() % 3), parent).Add<Wild>();
        }
        const FingerSource finger{FingerSource::Is::Screen, static_cast<std::int64_t>(chance() % 4)};
        const Vec2 at(chance() % 400, 0);
        if (const auto what = chance() % 3; what == 0) TheInput().ReportDown(finger, at);
        else if (what == 1) TheInput().ReportMove(finger, at);
        else TheInput().ReportUp(finger);
        if (chance() % 4 == 0) ThePointers().SetEnabled(true);
        Frame();
    }
    TheInput().Cancel();
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_GT(Wild::all, 300);
    EXPECT_EQ(Wild::lost, 0);
    for (const Wild* wild : TheWorld().FindAll<Wild>()) {
        for (const auto& [finger, presses] : wild->presses) EXPECT_EQ(presses, 0) << "finger " << finger;
    }
}

}  // namespace
