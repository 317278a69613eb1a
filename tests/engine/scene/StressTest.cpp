// Random worlds in which everything happens at once: objects end, move, copy, switch and add one another from hooks,
// events, routines and destructors. Whatever happens, every hook must come in its turn and nothing may leak.
// --gtest_random_seed=N plays other worlds.
#include <gtest/gtest.h>

#include "engine/base/AtLoad.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/World.h"
#include "engine/time/FrameLoop.h"

using namespace engine;

namespace {

struct Dice {
    unsigned state = 1;
    int budget = 0, depth = 0;  // of actions in this frame, and how deep they are nested
    std::vector<Ref<Entity>> all;
    Ref<Entity> dormant;
    unsigned operator()(unsigned n) {
        state = state * 1664525u + 1013904223u;
        return (state >> 8) % n;
    }
    Entity* Pick() {
        for (int i = 0; i < 8 && !all.empty(); ++i) {
            if (Entity* e = all[(*this)(static_cast<unsigned>(all.size()))].Get()) return e;
        }
        return nullptr;
    }
};
Dice dice;
long alive, hooksRun, resumed;

class Chaos : public Component {
public:
    Chaos() { ++alive; }
    ~Chaos() override { --alive; }
    std::string text = "something long enough to live on the heap";
    std::vector<Ref<Chaos>> friends;
    Ref<Entity> home;
    Event<int> hit;
    CancelSource cancel;
    bool created = false, enabled = false, first = false, destroyed = false;

    void Hit(int n) {
        EXPECT_FALSE(Ended());
        if (n > 0) Act(n - 1);
    }
    void Act(int n = 2);
    DESCRIBED(Chaos, text, friends, home, hit, Hit)

protected:
    void OnCreated() override {
        Enter(!created && !enabled && !destroyed);
        created = true;
        dice.all.emplace_back(Owner());
        Act();
    }
    void OnEnabled() override {
        Enter(created && !enabled && !destroyed);
        enabled = true;
        Act();
    }
    void OnFirstFrame() override {
        Enter(enabled && !first);
        first = true;
        Act();
    }
    void OnFrame() override {
        Enter(first && enabled && Active());
        if (dice(4) == 0) Act();
    }
    void OnFixedStep() override {
        Enter(first && enabled);
        if (dice(8) == 0) Act();
    }
    void OnLateFrame() override {
        Enter(first && enabled);
        if (dice(8) == 0) Act();
    }
    void OnDisabled() override {
        Enter(enabled && !destroyed);
        enabled = false;
        if (dice(2) == 0) Act();
    }
    void OnDestroyed() override {
        Enter(created && !enabled && !destroyed);
        destroyed = true;
        if (dice(2) == 0) Act();
    }

private:
    void Enter(bool inTurn) {
        ++hooksRun;
        EXPECT_TRUE(inTurn);
        EXPECT_GT(text.size(), 20u);
    }
    struct Leaving {  // destructors act, too
        Chaos& c;
        ~Leaving() {
            if (dice(8) != 0) return;
            try {
                c.Act(1);
            } catch (const std::exception&) {}
        }
    };
    Task<int> Work(int n, CancelToken token) {
        Leaving leaving{*this};
        for (int i = 0; i < n; ++i) {
            if (dice(2)) co_await NextFrame();
            else if (dice(2)) co_await Seconds(0.01);
            else co_await Work(n - 1, dice(2) ? token : LifeToken());
            EXPECT_FALSE(Ended());
            Act(1);
        }
        if (dice(6) == 0) throw std::runtime_error("end");
        co_return n;
    }
    Routine Live(int n, Ref<Chaos> other, RoutineLife life) {
        Leaving leaving{*this};
        for (int i = 0; i < n; ++i) {
            switch (dice(9)) {
                case 0: co_await NextFrame(); break;
                case 1: co_await Seconds(0.02 * dice(4)); break;
                case 2:
                    co_await Until([this] {
                        if (dice(20) == 0) Act(1);
                        return dice(2) == 0;
                    });
                    break;
                case 3:
                    if (n < 2) continue;
                    co_await Live(n / 2, other, life);
                    co_await NextFrame();
                    break;
                case 4: co_await EndOfFrame(); break;
                case 5: {
                    if (!other || !other->Active()) continue;
                    const Started started = other->Start(other->Live(1, this, RoutineLife::WhileActive));
                    if (started.Done()) continue;
                    co_await started;
                    break;
                }
                case 6: co_await NextStep(); break;
                case 7:
                    if (!other) continue;
                    try {
                        co_await other->Work(2, dice(2) ? LifeToken() : cancel.Token());
                    } catch (const std::exception&) {
                        if (!Active()) co_return;
                    }
                    break;
                case 8: {
                    const auto both = WhenAll(Work(1, cancel.Token()), Work(2, {}));
                    if (other) other->Work(1, {}).Then([me = Ref<Chaos>(this)] { me->Act(1); });
                    co_await both;
                    break;
                }
            }
            ++resumed;
            EXPECT_FALSE(Ended());
            EXPECT_TRUE(life == RoutineLife::WhileAlive || Active());
            Act(1);
        }
        if (dice(6) == 0) throw std::runtime_error("end");
    }
};
AT_LOAD(RegisterType<Chaos>());

void Chaos::Act(int n) {
    if (dice.depth > 12) return;
    struct Deeper {
        Deeper() { ++dice.depth; }
        ~Deeper() { --dice.depth; }
    } deeper;
    World& w = GetWorld();
    const bool room = w.EntityCount() < 400;
    for (int i = 0; i < n; ++i) {
        if (--dice.budget < 0) return;
        Entity* self = &Owner();
        Entity* e = dice.Pick();
        if (!e) e = self;
        Chaos* other = e->Get<Chaos>();
        switch (dice(27)) {
            case 0:
            case 1: w.Destroy(*e); break;
            case 2: w.Destroy(*self); break;
            case 3: w.Destroy(*this); break;
            case 4: e->SetActive(false); break;
            case 5:
            case 6: e->SetActive(true); break;
            case 7: self->SetActive(false); break;
            case 8: e->SetParent(dice.Pick()); break;
            case 9:
            case 10:
                if (room && dice.dormant) w.Copy(*dice.dormant, dice(2) ? e : nullptr);
                break;
            case 11:  // often while it is being made
                if (room) w.Copy(*self, dice(3) ? e : nullptr);
                break;
            case 12:
                if (room) w.Copy(*e, self);
                break;
            case 13:
                if (e->Components().size() < 4) e->Add<Chaos>();
                break;
            case 14:
                if (other) w.Destroy(*other);
                break;
            case 15: SetEnabled(dice(2)); break;
            case 16:
                if (!other) break;
                hit += {other, &Chaos::Hit};
                friends.emplace_back(other);
                break;
            case 17:
                if (other) hit -= {other, &Chaos::Hit};
                break;
            case 18: hit(1); break;
            case 19:
                if (other) other->hit(1);
                break;
            case 20:
                if (Active()) Start(Live(static_cast<int>(dice(6)), other, RoutineLife::WhileActive));
                break;
            case 21: StartStep(Live(static_cast<int>(dice(6)), other, RoutineLife::WhileAlive)); break;
            case 22: EndRoutines(); break;
            case 23: e->SetSiblingIndex(dice(4)); break;
            case 24:
                if (dice(4) == 0) throw std::runtime_error("thrown by a hook");
                break;
            case 25: cancel.Cancel(); break;
            case 26: Work(3, LifeToken()); break;
        }
    }
    if (friends.size() > 20) friends.clear();
}

void Bind(Chaos& from, Chaos& to, std::vector<Argument> arguments = {}) {
    from.hit.Bind({Ref<Chaos>(to).Raw(), TypeOf<Chaos>().Method("Hit"), std::move(arguments)});
}
Entity& MakeDormantTree() {
    Entity& top = TheWorld().CreateDormant("Top");
    Entity& a = TheWorld().CreateDormant("A", &top);
    Entity& b = TheWorld().CreateDormant("B", &a);
    Entity& c = TheWorld().CreateDormant("C", &top);
    c.SetActive(false);
    for (Entity* e : {&top, &a, &b, &c}) e->Add<Chaos>();
    auto& chaos = *top.Get<Chaos>();
    chaos.friends = {a.Get<Chaos>(), b.Get<Chaos>()};
    chaos.home = a;
    a.Get<Chaos>()->home = top;
    b.Get<Chaos>()->home = top;
    c.Get<Chaos>()->friends = {a.Get<Chaos>()};
    Bind(chaos, *a.Get<Chaos>(), {2});
    Bind(chaos, *b.Get<Chaos>());
    return top;
}

void PlayWorld(unsigned seed) {
    dice = {};
    dice.state = seed * 7919;
    LogCapture quiet;
    dice.dormant = MakeDormantTree();
    for (int frame = 0; frame < 60; ++frame) {
        dice.budget = 400;
        for (int i = 0; i < 5 && TheWorld().EntityCount() < 60; ++i) {
            dice.budget += 50;
            dice.all.emplace_back(TheWorld().Copy(*dice.dormant));
        }
        TheFrameLoop().Run(0.016);
        std::erase_if(dice.all, [](auto& ref) { return !ref; });
        ASSERT_FALSE(dice.dormant->Get<Chaos>()->created) << "a dormant tree ran a hook";
    }
    dice.budget = 100;
    PerRunBase::EndRun();
    ASSERT_EQ(alive, 0) << "components were left behind";
}

TEST(StressTest, EveryHookComesInItsTurnAndNothingLeaks) {
    const auto first = static_cast<unsigned>(GTEST_FLAG_GET(random_seed)) * 1000 + 1;
    for (unsigned seed = first; seed < first + 25; ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        PlayWorld(seed);
        if (HasFailure()) return;
    }
    EXPECT_GT(hooksRun, 50'000);
    EXPECT_GT(resumed, 1'000);
}

}  // namespace
