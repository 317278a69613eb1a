#include "Fingers.h"
#include "game/tiles/flick/SwipeDetector.h"

using namespace game;

namespace {

struct Flicks : Fingers {
    void BeginWith(int velocity, NoteDataType type = NoteDataType::Single_Flick) {
        NotePtr flick = Note(0, 1, type);
        flick->velocity = velocity;
        Begin({flick, Note(4, 2)});
        WaitFor(0);
        Down(OnLine(1));
    }
    bool IsHit() const { return Core().activeTiles[0]->isHit; }
};

}  // namespace

TEST(SwipeDetector, WantsTheWayAndTheDirection) {
    const auto swipe = [](float pixels, float degrees) {
        const float turn = glm::radians(90 - degrees);
        const engine::Vec2 from(500), way = pixels * engine::Vec2(std::cos(turn), std::sin(turn));
        return SwipeDetector(1, 90).EvaluateSwipe(from, from + way, FlickDirection::UP);
    };
    EXPECT_EQ(swipe(49, 0), SwipeResult::InProgress);
    EXPECT_EQ(swipe(60, 80), SwipeResult::Success);
    EXPECT_EQ(swipe(60, 100), SwipeResult::WrongDirection);
}

TEST_F(Flicks, FollowTheArrow) {
    BeginWith(97);  // to the left
    EXPECT_FALSE(IsHit()) << "a press alone is nothing";
    Move(OnLine(1) - engine::Vec2(30, 0));
    EXPECT_FALSE(IsHit());
    Move(OnLine(1) - engine::Vec2(80, 10));
    EXPECT_TRUE(IsHit());
    Move(OnLine(1) + engine::Vec2(300, 0));
    Up();
    EXPECT_EQ(hits, std::vector{HitPrecision::PERFECT});
    EXPECT_EQ(lost, 0);
}

TEST_F(Flicks, InTheWrongDirectionLose) {
    BeginWith(97);
    Move(OnLine(1) + engine::Vec2(80, 0));
    EXPECT_FALSE(IsHit());
    EXPECT_EQ(lost, 1);
}

TEST_F(Flicks, WaitLikeTapsWhileThePlayIsTakenBack) {
    BeginWith(97);
    Core().lockTap = true;
    Move(OnLine(1) - engine::Vec2(80, 0));
    EXPECT_FALSE(IsHit());
}

TEST_F(Flicks, AreNoTaps) {
    BeginWith(98);
    Up();
    EXPECT_EQ(lost, 1);
}

TEST_F(Flicks, MayBeMadeWithTwoThumbs) {
    BeginWith(98);                              // upwards
    Down(OnLine(1) + engine::Vec2(40, 80), 2);  // it lands higher than the first one
    Up();                                       // unmoved, but the other one is still there
    Down(OnLine(1));
    Move(OnLine(1) + engine::Vec2(0, 20));
    EXPECT_FALSE(IsHit());
    EXPECT_EQ(lost, 0);
    Move(OnLine(1) + engine::Vec2(0, 80));
    EXPECT_TRUE(IsHit());
}

TEST_F(Flicks, OverAllLanesMayBeginAnywhere) {
    NotePtr flick = Note(0, 1, NoteDataType::All_Lane_Flick);
    flick->velocity = 98;
    Begin({flick, Note(4, 2)});
    WaitFor(0);
    Down(OnLine(3));
    Move(OnLine(3) + engine::Vec2(0, 80));
    EXPECT_TRUE(IsHit());
}
