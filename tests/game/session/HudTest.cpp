// What stands above the field: the bar with its stars, the score, and whose score comes next.
#include "PlayCourse.h"
#include "engine/base/json/Json.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "engine/files/Settings.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/judging/score/IncreaseScoreInGame.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/signals/SignalBus.h"
#include "game/session/bars/ProgessFriendPointInTile.h"
#include "game/session/bars/ProgressScoreInGame.h"
#include "game/session/bars/SpriteNumberGeneric.h"
#include "game/session/bars/SpriteNumberItem.h"
#include "game/session/bars/StarCrown3DController.h"
#include "game/session/bars/StarCrownBar.h"
#include "game/session/progress/RollingScore.h"
#include "game/session/progress/StarCrownBarUI.h"
#include "game/songlists/stars/StarSongCardSprite.h"
#include "game/tiles/short/TileShort.h"

using namespace game;

namespace {

struct Hud : PlayCourse {
    // Looks through inactive objects too, as parts of the bar may be hidden. It gives null when
    // there is none, which the test of the older bar relies on.
    template <class T>
    static T* The() {
        return engine::TheWorld().FindAny<T>(engine::Inactive::Include);
    }
    static GamePlayCore& Core() { return GamePlayCore::Instance(); }
    // Reads the text into the live configuration. ReadJson returns its complaint, so an empty
    // result means the text was accepted. Call it before the play is opened, since the bars are
    // chosen from these settings.
    static void SetFeatures(std::string_view json) {
        ASSERT_TRUE(engine::ReadJson(Singleton::GameConfigManager().FeatureConfig(), json).empty());
    }
    // Adds to the tests the player is already in; it has to come before the objects that ask for
    // it are made.
    static void JoinTest(const char* name, const char* data = "") {
        AbTestModel& test = AbtestController::Instance().listAllAbtestModel.emplace_back();
        test.abName = name;
        test.listData = {data};
    }
    void Prepare() {
        Open();
        ASSERT_TRUE(Until(&Ready));
    }
    void Play() {
        Prepare();
        StartByItself();
    }
    // Sets the counter first and then announces the same number, so that listeners and those who
    // read the counter agree.
    static void Score(int score) { IncreaseScoreInGame::OnScoreChange()(TheCounter().score = score); }

    // A letter for each place on the bar: empty, star or crown.
    static std::string Points() {
        // Judges by the sprite now on the icon, not by the star count, so a star still on its way
        // shows as a dash.
        std::string shown;
        for (const auto& point : The<StarCrownBarUI>()->StarPoints) {
            const auto sprite = point->icon->sprite;
            shown += sprite == point->crownActive ? 'C' : sprite == point->starActive ? 'S' : '-';
        }
        return shown;
    }
    // The share of the track that is covered, from 0 to 1, taken from the widths of the two
    // sprites.
    static float Fill() {
        const StarCrownBarUI& bar = *The<StarCrownBarUI>();
        return bar.FillProgress->size.x / bar.Owner().Find("Track")->Get<engine::SpriteRenderer>()->size.x;
    }
};

TEST_F(Hud, TheBarFillsOnceForStarsAndOverTwoRoundsForCrowns) {
    Play();
    ASSERT_TRUE(Until([] { return TheCounter().star == 1; }));
    EXPECT_NEAR(Fill(), 1 / 3.0, 0.03);
    // The star is counted at once but lights up only after its animation, for which the 65 frames
    // are meant.
    EXPECT_EQ(Points(), "---");
    Frames(65);
    EXPECT_EQ(Points(), "S--");

    ASSERT_TRUE(Until([] { return Controller()->IsEndLessPopupShowing; }));
    Frames(65);
    EXPECT_EQ(Points(), "SSS");
    EXPECT_FLOAT_EQ(Fill(), 1);

    engine::TheWorld().Find("Again")->Get<engine::Button>()->Click();
    ASSERT_TRUE(Until([] { return TheCounter().star == 4; }));
    // After the third star the bar begins anew for the crowns, so the fourth award stands at one
    // third again, not beyond the full bar.
    EXPECT_NEAR(Fill(), 1 / 3.0, 0.03);
    ASSERT_TRUE(Until([] { return TheCounter().star == 5; }));
    Frames(65);
    // Crowns take over the places of the stars one by one: five awards are two crowns and the one
    // star not yet replaced.
    EXPECT_EQ(Points(), "CCS");
    // The fifth award stands at two thirds. The bar went on during the 65 frames, so the range
    // reaches further above 0.67 than below it.
    EXPECT_GT(Fill(), 0.63);
    EXPECT_LT(Fill(), 0.77);
}

TEST_F(Hud, StarsCountWhileTheBarIsHidden) {
    Play();
    The<GameplayProgressBar>()->SetActive(false);
    ASSERT_TRUE(Until([] { return TheCounter().star == 1; }));
    // The first star is due at a third of the song's length, whether or not the bar is there to
    // show it.
    EXPECT_NEAR(Core().accumulatedDeltaTimeCurrentLoop, Core().currentAudioLength / 3, 0.1);
    The<GameplayProgressBar>()->SetActive(true);
    Frames(65);
    EXPECT_EQ(Points(), "S--");
    // Once shown again, the bar stands where the song is now, not where it was when it was hidden.
    EXPECT_NEAR(Fill(), Core().accumulatedDeltaTimeCurrentLoop / Core().currentAudioLength, 0.03);
}

TEST_F(Hud, StarsThatComeTogetherAllLightUpAndAReplayPutsThemOut) {
    Play();
    // Both come within one frame, so the second must not cut off the lighting of the first.
    StarCrownManager::onStarChange()(1, true);
    StarCrownManager::onStarChange()(2, true);
    Frames(65);
    EXPECT_EQ(Points(), "SS-");
    // This star is still on its way when the replay begins, and must not light up afterwards on
    // the emptied bar.
    StarCrownManager::onStarChange()(3, true);
    Core().Signals()->Fire(ReplaySignal{});
    Frames(65);
    EXPECT_EQ(Points(), "---");
    EXPECT_LT(Fill(), 0.01);
}

TEST_F(Hud, TheOlderBarHasPlacesForCrownsOnlyWhereRoundsMayFollow) {
    for (const bool hasRounds : {true, false}) {
        SetFeatures(R"({"NewProgressBar": {"enabled": false}, "PostGameplayMode": {"enabled": )" +
                    std::string(hasRounds ? "true" : "false") + "}}");
        Play();
        EXPECT_EQ(The<StarCrownBarUI>(), nullptr);
        const StarCrownBar& bar = *The<StarCrownBar>();
        // Places 0 to 2 are for stars and 3 is the first for crowns. Without further rounds that
        // place is off and the background is 3 units narrower.
        EXPECT_NEAR(bar.BackgroundProgress->size.x, hasRounds ? 8.84 : 5.84, 0.01);
        EXPECT_EQ(bar.StarPoints[3]->Owner().Active(), hasRounds);
        ASSERT_TRUE(Until([] { return TheCounter().star == 1; }));
        Frames(65);
        EXPECT_EQ(bar.StarPoints[0]->sprite, bar.defaultProgressBar.starActive);
        EXPECT_EQ(bar.StarPoints[1]->sprite, bar.defaultProgressBar.starNormal);
        // The settings are read for a new play, so this one has to be left completely before the
        // next pass. The reference to the bar ends with it.
        SceneManager::OpenScene(Scenes::MergeSceneUI_3);
        ASSERT_TRUE(Until([] { return !Controller(); }));
    }
}

TEST_F(Hud, TheScoreRollsAsLongAsItsJumpAllows) {
    Prepare();
    RollingScore& rolling = *The<RollingScore>();
    rolling.Owner().SetActive(true);
    // The order matters, since the time depends on the distance from the score before: 90 to 690
    // is a jump of 600 and takes 0.2 s. Both of the far larger jumps take 0.3 s, also the one
    // downwards.
    const std::tuple<int, const char*, double> jumps[] = {
        {90, "90", 0.05}, {690, "690", 0.2}, {3'040'506, "3,040,506", 0.3}, {-1005, "-1,005", 0.3}};
    for (const auto& [score, text, duration] : jumps) {
        const double began = seconds;
        rolling.SetScore(score);
        ASSERT_TRUE(Until([&] { return rolling.scoreText->text == text; })) << text;
        EXPECT_NEAR(seconds - began, duration, 0.035) << text;
    }
}

TEST_F(Hud, RivalsAreMarkedOnTilesAndPassedInTheBanner) {
    Prepare();
    auto& rivals = *The<ProgessFriendPointInTile>();
    const ProgressScoreInGame& banner = *rivals.bannerFriend;
    EXPECT_FALSE(banner.Owner().OwnActive());  // the song was never played

    std::filesystem::create_directory(server + "/b");
    Serve("b/picture", *engine::TheResources().Read("pictures/avatars/fox", ".png"));
    engine::TheSettings().Set("social.pictures", "https://songs.test");
    // Two of the four stay: 90 is too low, and 170 is only 20 points above Bea's 150.
    rivals.listPlayer = {{"a", "Too low", 90}, {"b", "Bea", 150}, {"c", "Too near", 170}, {"d", "Dan", 500}};
    rivals.OnInitFriendCtrl();
    EXPECT_EQ(rivals.listPlayer.size(), 2u);
    EXPECT_EQ(banner.lbName->text + banner.lbScore->text, "Bea150");
    // The default picture stands in until the one from the server has arrived.
    EXPECT_EQ(banner.avatar->sprite, rivals.avatarDefault);
    EXPECT_TRUE(Until([&] { return banner.avatar->sprite != rivals.avatarDefault; }));

    TileShort& tile = *The<TileShort>();
    // Sets the same tile up again at the given score and tells whether that switched the avatar
    // on. It is switched off first, or the mark of an earlier call would be taken for a new one.
    const auto isMarkedAt = [&](int score) {
        Score(score);
        tile.avtRer->Owner().SetActive(false);
        Core().OnTile_Setup(tile);
        return tile.avtRer->Owner().OwnActive();
    };
    // A rival is marked from 30 points below their score: 150 - 30 = 120 for Bea and 500 - 30 =
    // 470 for Dan.
    EXPECT_FALSE(isMarkedAt(119));
    EXPECT_TRUE(isMarkedAt(120));
    EXPECT_FALSE(isMarkedAt(469));
    // At 469 Bea has been passed, so the banner has moved on to the next rival, although Dan's
    // mark is not due yet.
    EXPECT_EQ(banner.lbName->text, "Dan");
    EXPECT_TRUE(isMarkedAt(470));
    // Beyond the last rival there is nobody left to mark.
    EXPECT_FALSE(isMarkedAt(9000));

    Score(0);
    Core().OnReadyToPlay();  // played anew
    EXPECT_EQ(banner.lbName->text, "Bea");
    EXPECT_TRUE(isMarkedAt(120));

    PlayerDataModel& profile = PlayerDataService::Instance().GetPlayerData();
    // With no rivals in the list, the player's own best score becomes the one to beat.
    profile.UpdateSongDataScore(song->id, 0, 1, 1200, false, "");
    profile.SetAvatarId("avatar_7");
    rivals.listPlayer.clear();
    rivals.OnInitFriendCtrl();
    EXPECT_EQ(banner.lbName->text + banner.lbScore->text, "You1,200");
    EXPECT_NE(banner.avatar->sprite, rivals.avatarDefault);
}

TEST_F(Hud, ASolidStarFliesToItsPlaceUnlessThePlayIsLost) {
    JoinTest("AB_ANIM_STAR_CROWN_3D");
    Prepare();
    const auto& award = *The<StarCrown3DController>();
    int ended = 0;
    StarCrown3DController::OnRunEffectComplete() += [&] { ++ended; };
    StarCrownManager::onStarChange()(2, true);
    EXPECT_TRUE(award.star->Active());
    // Stars are counted from 1 and their places from 0, so star 2 has to land on target 1.
    ASSERT_TRUE(Until([&] { return ended == 1; }, 3));
    EXPECT_FALSE(award.star->Active());
    EXPECT_LT(glm::distance(award.star->Position(), award.listTargetSprite[1]->Position()), 0.05f);

    // The fourth award comes while the third is in flight: the crown takes over and the star is
    // hidden at once.
    StarCrownManager::onStarChange()(3, true);
    StarCrownManager::onStarChange()(4, true);
    EXPECT_FALSE(award.star->Active());
    EXPECT_TRUE(award.crown->Active());
    Core().OnLoseGame();
    EXPECT_FALSE(award.crown->Active());
    Frames(200);
    // One end was reported for the first flight. The two later awards, of which one was overtaken
    // and one lost, add just one more, and the 200 frames bring no late one.
    EXPECT_EQ(ended, 2);
}

TEST_F(Hud, DrawnDigitsStayInTheMiddleAndShowFever) {
    JoinTest("AB_FEVER_MODE5", "2|off");
    // No play is opened in this test, so the bus is made ready by hand.
    MessageBus::Instance().Initialize();
    engine::Entity& drawn = engine::Copy(*engine::TheAssets().Load<engine::Template>("templates/session/DrawnScore"));
    SpriteNumberGeneric& row = *drawn.GetBelow<SpriteNumberGeneric>();
    // Reads the number back from the sprites: a digit is the index of its sprite in the item's
    // list. An item with a sprite outside the first ten is a blank place and is skipped.
    const auto shown = [&] {
        std::string digits;
        for (const SpriteNumberItem* item : drawn.GetAllBelow<SpriteNumberItem>()) {
            const auto digit = std::ranges::find(item->numbers, item->render->sprite) - item->numbers.begin();
            if (digit < 10) digits += std::to_string(digit);
        }
        return digits;
    };
    // The last two leave the row as it was: a negative number and one of ten digits are not drawn,
    // so 305 stays.
    for (const auto& [score, digits] : std::vector<std::pair<int, std::string>>{
             {0, "0"}, {1'000'000, "1000000"}, {305, "305"}, {-1, "305"}, {1'234'567'890, "305"}}) {
        Score(score);
        EXPECT_EQ(shown(), digits);
        // Each digit after the first moves the row 23.5 to the left: 0 for one digit, -47 for
        // three, -141 for seven.
        EXPECT_FLOAT_EQ(row.Owner().Parent()->LocalPosition().x, -23.5f * static_cast<float>(digits.size() - 1));
    }
    for (const bool isFever : {true, false}) {
        // Fever is known by the colour announced: the tinted one switches the sign on, and plain
        // white switches it off.
        MessageBus::Announce({MessageBusType::FeverModeColor, engine::Color{1, isFever ? 0.8f : 1, 1, 1}});
        Frames(2);
        EXPECT_EQ(row.x2Fever->Active(), isFever);
    }
}

}  // namespace
