#include "../Multiplier.h"
#include "Fingers.h"
#include "game/config/abtest/AbtestController.h"
#include "game/gameplay/judging/ShieldActivation.h"
#include "game/gameplay/judging/SongMoods.h"
#include "game/gameplay/judging/score/BonusScoreInLongTile.h"
#include "game/gameplay/judging/score/FeverModeController.h"
#include "game/gameplay/judging/score/IncreaseScoreInGame.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/player/GlobalService.h"

using namespace game;

namespace {

struct Judging : Fingers {
    static void JoinTest(const char* name, const char* data) {
        AbTestModel test;
        test.abName = name;
        test.listData = {data};
        AbtestController::Instance().listAllAbtestModel.push_back(test);
    }
    template <class T>
    T& Add() {
        return engine::Create("Piece").Add<T>();
    }
};

}  // namespace

TEST_F(Judging, GivesPointsForEachJudgement) {
    std::vector<int> scores;
    IncreaseScoreInGame::OnScoreChange() += [&](int score) { scores.push_back(score); };
    auto& points = *engine::TheWorld().FindAny<IncreaseScoreInGame>();
    for (int hit = -1; hit <= 4; ++hit) points.InCreaseScore(static_cast<HitPrecision>(hit));
    EXPECT_EQ(scores, (std::vector{5, 8, 10, 11}));
    UseMultiplier(3);
    points.InCreaseScore(HitPrecision::PERFECT);
    EXPECT_EQ(TheCounter().score, 26);
}

TEST_F(Judging, CountsUp) {
    auto& points = *engine::TheWorld().FindAny<IncreaseScoreInGame>();
    points.UpdateScore(100, 200, 1);
    EXPECT_EQ(TheCounter().score, 100);
    Play(0.5);
    EXPECT_NEAR(TheCounter().score, 150, 5);
    Play(0.6);
    EXPECT_EQ(TheCounter().score, 200);
}

TEST_F(Judging, AwardsStarsThenCrowns) {
    Prepare(Beats(4, 1), 20);
    auto& stars = StarCrownManager::Instance();
    std::vector<int> awards;
    StarCrownManager::onStarChange() += [&](int star, bool) { awards.push_back(star); };
    const std::pair<std::vector<float>, std::vector<int>> rounds[] = {
        {{0.2f, 0.33f, 0.335f, 0.35f, 0.5f, 0.67f, 1, 1}, {1, 2, 3}},
        {{0.34f, 0.67f, 1}, {4, 5}},
        {{0.34f, 0.67f, 1}, {6}}};
    for (const auto& [reports, wanted] : rounds) {
        Core().OnGameStart(0);
        awards.clear();
        for (const float progress : reports) stars.OnProgressUpdated(progress);
        EXPECT_EQ(awards, wanted);
    }
    EXPECT_EQ(TheCounter().star, 6);
}

// It sees the streak as it was before each hit.
TEST_F(Judging, StartsFeverAfterAStreak) {
    JoinTest("AB_FEVER_MODE5", "3|off");
    auto& fever = Add<FeverModeController>();
    fever.changeColor = {engine::Color(1, 0, 0)};
    Begin(Beats(8, 0.5f));
    for (int i = 0; i < 8; ++i) {
        WaitFor(i * 0.5 + (i == 5 ? 0.2 : 0));
        EXPECT_EQ(fever.IsInFeverMode(), i > 3 && i < 7) << i;
        Tap(OnLine(i % 4));
    }
    EXPECT_EQ(hits[5], HitPrecision::BAD);
    EXPECT_EQ(TheCounter().score, 3 * 5 + 2 * 10 + 2 + 2 * 5) << "also the bad one was doubled";
}

TEST_F(Judging, ForgivesMissesBehindAShield) {
    JoinTest("AB_GAMEPLAY_SHIELD_V2", R"({"newGameplay":false,"countdown":3})");
    auto& shield = Add<ShieldActivation>();
    EXPECT_FALSE(shield.ActivateShield());
    shield.SetupShieldOneTime();
    shield.SetupShieldOneTime();
    EXPECT_TRUE(shield.ActivateShield());
    EXPECT_EQ(shield.RemainingShields(), 1);
    EXPECT_TRUE(shield.ActivateShield()) << "it still holds";
    EXPECT_EQ(shield.RemainingShields(), 1);
    shield.CountDownShield(3.3f);
    EXPECT_TRUE(shield.IsShieldActive());
    shield.CountDownShield(0.1f);
    EXPECT_FALSE(shield.IsShieldActive());
    EXPECT_TRUE(shield.ActivateShield());
    shield.CountDownShield(4);
    EXPECT_FALSE(shield.ActivateShield());
}

TEST_F(Judging, SpendsNoShieldWhileThePlayStandsStill) {
    JoinTest("AB_GAMEPLAY_SHIELD_V2", R"({"newGameplay":false,"countdown":3})");
    auto& shield = Add<ShieldActivation>();
    Core().noteStartClicked = true;
    Begin(Beats(4, 1));
    WaitFor(0);
    const int shields = shield.RemainingShields();
    Core().Pause();
    Tap(OnLine(2));
    EXPECT_EQ(shield.RemainingShields(), shields);
    Core().Resume();
    Tap(OnLine(2));
    EXPECT_EQ(shield.RemainingShields(), shields - 1);
    EXPECT_EQ(lost, 0);
}

TEST_F(Judging, AnnouncesMoods) {
    GlobalService::Instance().moodMapListNew = {{0, 1}, {1, 1}, {2, 2}, {3, 1}};
    Prepare(Beats(8, 0.5f), 20);
    const SongMoods& moods = SongMoods::Instance();
    using Ranges = std::vector<SongMoods::Range>;
    EXPECT_EQ(moods.FindMoodRange(1), (Ranges{{0, 2}, {3, std::numeric_limits<float>::max()}}));
    EXPECT_EQ(moods.GetNextMoodValue(), 1);
    moods.SetUpCollectNotes(3);
    EXPECT_EQ(std::ranges::count_if(Core().noteDatas(), [](const NotePtr& note) { return note->canCollect; }), 3);
}

TEST_F(Judging, CountsEveryTapOfABigTile) {
    NotePtr big = Note(0, 1, NoteDataType::Big_Tile);
    big->numberOfTap = 3;
    big->durationScaleApplied = 1;
    Begin({big, Note(4, 0)});
    WaitFor(0);
    const TileBase& tile = *Core().activeTiles[0];
    EXPECT_NEAR(tile.Position().x, (Core().GetXByLane(1) + Core().GetXByLane(2)) / 2, 0.01f);
    for (const int lane : {1, 2, 1}) Tap(OnLine(lane));
    EXPECT_EQ(hits.size(), 3u);
    EXPECT_EQ(completed, 3);
    EXPECT_EQ(lost, 0);
    Core().isEnded = true;  // what comes too late takes nothing back
    Core().activeTiles[0]->Hit(tile.Position());
    EXPECT_TRUE(tile.isHit);
}

// Only tap effects take its tile for another kind; a hit or the end of the round ends that.
TEST_F(Judging, LeavesStrongNotesTheirKind) {
    NotePtr strong = Note(0, 1), missed = Note(1, 2);
    strong->velocity = missed->velocity = 20;
    Begin({strong, missed, Note(4, 0)});
    const engine::Ref<TileBase> first = Core().activeTiles[0], second = Core().activeTiles[1];
    EXPECT_EQ(strong->type, NoteDataType::Single);
    EXPECT_EQ(first->countsAs, NoteDataType::Strong);
    WaitFor(0);
    Tap(OnLine(1));
    EXPECT_FALSE(first->countsAs);
    EXPECT_EQ(second->countsAs, NoteDataType::Strong);
    WaitFor(2);
    EXPECT_EQ(lost, 1);
    Core().Stop();
    EXPECT_FALSE(second->countsAs);
}

// Whoever taps high gets the line there, and all that cannot be seen yet still comes in time.
TEST_F(Judging, LetsTheLineFollowThePlayer) {
    JoinTest("AB_MOVING_PERFECT_LINE", "");
    JoinTest("AB_PERFECT_LINE_OPTIMIZATION3", "");
    Begin(Beats(12, 0.5f));
    const auto height = [] { return Core().perfectLine->Position().y - Core().bottom->Position().y; };
    const float before = height();
    WaitFor(0);
    Tap(OnLine(0) + engine::Vec2(0, 150));
    EXPECT_FLOAT_EQ(height(), before) << "near enough";
    WaitFor(0.35);
    Tap(OnScreen(Core().activeTiles[1]->Position() + engine::Vec3(0, 4.5f, 0)));
    EXPECT_GT(height(), before + 2.5f);
    EXPECT_FLOAT_EQ(Core().syncLine->Position().y, Core().perfectLine->Position().y);
    for (const auto& tile : Core().activeTiles) {
        if (tile->Position().y <= Core().top->Position().y) continue;
        const double due = tile->noteData->timeAppearScaleApplied;
        const float way = Core().Speed().Distance(Core().elapsedTime, due);
        EXPECT_NEAR(tile->Position().y + 2.4f - Core().syncLine->Position().y, way, 0.3f);
    }
}
