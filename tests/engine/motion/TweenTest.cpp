#include <gtest/gtest.h>

#include "engine/motion/PictureTweens.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/World.h"
#include "engine/time/FrameLoop.h"

using namespace engine;

namespace {

struct TweenTest : testing::Test {
    ~TweenTest() override { PerRunBase::EndRun(); }
    Entity& thing = Create("thing");
    std::string log;
    Delegate<void()> Say(char c) {
        return [this, c] { log += c; };
    }
    float X() const { return thing.LocalPosition().x; }
    static void Run(int frames, double seconds = 0.1) {
        for (int i = 0; i < frames; ++i) TheFrameLoop().Run(seconds);
    }
};

TEST_F(TweenTest, EndsExactlyAndTellsInOrder) {
    MoveLocalXTo(thing, 3, 0.25).OnStart(Say('s')).OnStep(Say('l')).OnComplete(Say('c')).OnKill(Say('k'));
    thing.SetLocalPosition({1, 0, 0});  // the start is read when it begins
    Run(1);
    EXPECT_GT(X(), 1);
    thing.SetActive(false);  // runs on while its target is inactive
    Run(3);
    EXPECT_EQ(X(), 3);
    EXPECT_EQ(log, "slck");
    EXPECT_EQ(TheTweens().Count(), 0u);
}

TEST_F(TweenTest, LoopsYoyoAndIncrement) {
    MoveLocalXTo(thing, 1, 0.1).SetEase(Ease::Linear).SetLoops(4, LoopKind::Yoyo);
    Run(3, 0.05);
    EXPECT_NEAR(X(), 0.5, 1e-4);
    Run(10);
    EXPECT_EQ(X(), 0);
    MoveLocalXTo(thing, 1, 0.1).By().SetLoops(3, LoopKind::Incremental);
    Run(10);
    EXPECT_NEAR(X(), 3, 1e-4);
}

TEST_F(TweenTest, SequencesPassEveryMarkOnceHoweverLongTheFrame) {
    Sequence inner;
    inner.Call(Say('i')).Wait(0.1).Call(Say('j'));
    Sequence s;
    s.Call(Say('a'))
        .Append(MoveLocalXTo(thing, 2, 0.5))
        .Call(Say('b'))
        .Append(inner)
        .CallAt(0.2, Say('m'))
        .Call(Say('z'));
    s.SetLoops(2);
    Run(1, 0.01);
    EXPECT_EQ(log, "a");
    Run(1, 100);
    EXPECT_EQ(log, "ambijzambijz");
    EXPECT_EQ(X(), 2);
}

TEST_F(TweenTest, PlaysBackwardsAndAgain) {
    Tween t = MoveLocalXTo(thing, 2, 0.2);
    t.Keep().OnRewind(Say('r'));
    Run(5);
    t.PlayBackwards();
    Run(5);
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(log, "r");
    t.Restart();
    Run(5);
    EXPECT_EQ(X(), 2);
    t.Kill();
    EXPECT_FALSE(t.Active());
}

TEST_F(TweenTest, KillAndCompleteByTargetDiffer) {
    MoveLocalXTo(thing, 2, 1).OnComplete(Say('c')).OnKill(Say('k'));
    Run(2);
    EXPECT_EQ(TheTweens().Kill(thing), 1);
    EXPECT_LT(X(), 2);
    MoveLocalXTo(thing, 5, 1).OnComplete(Say('C'));
    TheTweens().Complete(thing);
    EXPECT_EQ(X(), 5);
    EXPECT_EQ(log, "kC");
    MoveLocalXTo(thing, 7, 1);
    Destroy(thing);
    Run(2);
    EXPECT_EQ(TheTweens().Count(), 0u);
}

TEST_F(TweenTest, WaitsAgainWhenRestartedAndEndsWithAnother) {
    Entity& other = Create("other");
    Tween t = MoveLocalXTo(thing, 2, 0.1);
    t.SetDelay(0.3).Keep().SetLife(other);
    for (int round = 0; round < 2; ++round) {
        Run(2);
        EXPECT_EQ(X(), 0) << round;
        Run(4);
        EXPECT_EQ(X(), 2) << round;
        t.Restart();
    }
    Destroy(other);
    Run(9);
    EXPECT_EQ(X(), 0);
    EXPECT_FALSE(t.Active());
}

TEST_F(TweenTest, MovesMembersByNameAndTypesTexts) {
    auto& text = thing.Add<TextRenderer>();
    auto& sprite = thing.Add<SpriteRenderer>();
    TweenMember(sprite, "size", Vec2(4, 2), 1).SetEase(Ease::Linear);
    TweenMember(sprite, "color", Color{1, 0, 0, 1}, 1).SetEase(Ease::Linear);
    EXPECT_THROW(TweenMember(sprite, "size", 4.0f, 1), std::invalid_argument);
    TypeText(text, "<b>Für</b> <sprite name=star>1 < 2", 1);
    Run(1, 0.5);
    EXPECT_EQ(sprite.size, Vec2(2, 1));
    EXPECT_NEAR(sprite.color.g, 0.5, 1e-4);
    EXPECT_EQ(text.text, "<b>Für</b> <sprite name=star>");
    Run(2, 0.5);
    EXPECT_EQ(text.text, "<b>Für</b> <sprite name=star>1 < 2");
}

TEST_F(TweenTest, PunchesAndShakesComeBack) {
    PunchPosition(thing, {1, 0, 0}, 0.5);
    ShakeRotation(thing, 0.5, {0, 0, 10});
    Run(2);
    EXPECT_NE(X(), 0);
    Run(10);
    EXPECT_EQ(X(), 0);
    EXPECT_NEAR(thing.LocalAngles().z, 0, 1e-4);
}

TEST(EaseTest, AllKindsBeginAtZeroAndEndAtOne) {
    for (int i = 0; i < static_cast<int>(Ease::Flash); ++i) {
        EXPECT_NEAR(Eased(static_cast<Ease>(i), 0), 0, 1e-3) << i;
        EXPECT_NEAR(Eased(static_cast<Ease>(i), 1), 1, 1e-3) << i;
        EXPECT_NEAR(Eased(static_cast<Ease>(i), 0.5f), Eased(static_cast<Ease>(i), 0.5001f), 0.02) << i;
    }
}

TEST(CurveTest, RunsThroughItsKeysAndStopsAtItsEnds) {
    const Curve c = Curve::EaseInOut(1, 3, 2);
    EXPECT_EQ(c.At(-1), 1);
    EXPECT_NEAR(c.At(1), 2, 1e-5);
    EXPECT_EQ(c.At(5), 3);
}

}  // namespace
