#include <gtest/gtest.h>

#include <filesystem>

#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "engine/host/Host.h"
#include "engine/host/Journal.h"
#include "engine/host/Window.h"
#include "engine/motion/timelines/Timeline.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/sablestep/Hands.h"
#include "game/safemode/sablestep/fight/AttackController.h"
#include "game/safemode/sablestep/fight/CombatController.h"
#include "game/safemode/sablestep/fight/PauseController.h"
#include "game/safemode/sablestep/fight/ScoreController.h"
#include "game/safemode/sablestep/menu/MainMenuController.h"
#include "game/safemode/sablestep/menu/MenuSettings.h"
#include "game/safemode/sablestep/player/PlayerController.h"

namespace game::sablestep {

struct Sablestep : testing::Test {
    Sablestep() : host({.headless = true, .scene = "Empty", .data = data.path}) {
        engine::TheJournal().Keep();
        host.Step();
    }

    template <class F>
    bool Until(F done, double seconds) {
        for (double past = 0; past < seconds && !done(); past += engine::Host::kFrame) host.Step();
        return done();
    }
    template <class T>
    static T* Find() {
        return engine::TheWorld().FindAny<T>();
    }
    static PlayerController& Player() { return *Find<PlayerController>(); }
    static ScoreController& Score() { return *Find<ScoreController>(); }
    static CombatController& Combat() { return *Find<CombatController>(); }

    void Open(const std::string& fight) {
        const engine::Ref<PlayerController> before = Find<PlayerController>();
        safemode::SmallGames::Open("sablestep", fight);
        ASSERT_TRUE(Until([&] { return !before && Find<PlayerController>() && Player().canPause; }, 5));
    }
    MainMenuController& OpenMenu() {
        safemode::SmallGames::Open("sablestep");
        EXPECT_TRUE(Until([] { return Find<MainMenuController>() && Find<MainMenuController>()->selectedMap; }, 5));
        return *Find<MainMenuController>();
    }
    // An attack that stands before the player.
    AttackController& PutAttack(void (CombatController::*attack)(int), int lane) {
        (Combat().*attack)(lane);
        AttackController& made = *engine::TheWorld().FindAll<AttackController>().back();
        made.Owner().SetPosition(Player().Owner().Position() + engine::Vec3(0, 0.5f, 0));
        return made;
    }

    struct Folder {
        Folder() {
            char place[] = "/tmp/sablestepXXXXXX";
            path = mkdtemp(place);
        }
        ~Folder() { std::filesystem::remove_all(path); }
        std::string path;
    } data;  // outlives the host, which writes into it to the end
    engine::Host host;
};

TEST_F(Sablestep, EveryFightHasItsAttacksAndCanBeEndedWithoutAScratch) {
    constexpr std::pair<const char*, int> kFights[] = {{"tutorial-4", 77},      {"on-air-4", 158},
                                                       {"on-air-5", 215},       {"on-air-6", 271},
                                                       {"cursed-night-4", 151}, {"cursed-night-5", 188}};
    for (const auto& [fight, attacks] : kFights) {
        SCOPED_TRACE(fight);
        Open(fight);
        const auto& calls = Player().combatTimeline->Asset()->calls;
        EXPECT_EQ(std::ranges::count_if(
                      calls, [](const engine::ClipMark& mark) { return mark.call.find("Attack") != mark.call.npos; }),
                  attacks);
        Hands hands;
        EXPECT_TRUE(Until(
            [&] {
                hands.Play();
                return !Player().combatTimeline->Playing();
            },
            100));
        EXPECT_EQ(Score().grade, "S");
        EXPECT_EQ(Score().hurtAttacks, 0);
        EXPECT_EQ(Score().missedInputs, 0);
    }
}

TEST_F(Sablestep, WhoStandsStillDiesAndBeginsAgainWithNothing) {
    Open("on-air-6");
    ASSERT_TRUE(Until([] { return Player().death; }, 60));
    EXPECT_TRUE(engine::TheWorld().FindAll<AttackController>().empty());
    EXPECT_FALSE(Player().musicSource->Playing());
    EXPECT_GT(Score().allAttacks, 0);
    Combat().WinPlay();  // too late
    Player().DashLeftCallback();
    EXPECT_EQ(Player().ripPanelSelection, 0);
    host.RunFor(1.1);
    Player().DashLeftCallback();
    EXPECT_EQ(Player().ripPanelSelection, 1);
    Player().DashRightCallback();
    Player().ripRetryButton->Click();
    ASSERT_TRUE(Until([] { return Find<PlayerController>() && !Player().death; }, 5));
    host.RunFor(0.5);
    EXPECT_EQ(Score().allAttacks, 0);
    EXPECT_EQ(Combat().combatStats.mapDifficulty, 6);
    EXPECT_EQ(Player().health, 8);
}

TEST_F(Sablestep, APauseInTheFrameOfADeathGivesWayToIt) {
    Open("on-air-6");
    Player().PauseCallback();
    Player().TakeDamage(99, false);
    host.RunFor(1.5);
    EXPECT_FALSE(Find<PauseController>()->resumeButton->Owner().Active());
    Player().DashLeftCallback();
    EXPECT_EQ(Player().ripPanelSelection, 1);
}

TEST_F(Sablestep, APauseKeepsMusicAndAttacksInStep) {
    engine::ThePreferences().SetBool("current-mod-apprentice", true);  // nobody dies of standing still
    Open("on-air-5");
    const auto apart = [] { return Player().MusicPosition() - static_cast<double>(Player().combatTimeline->Time()); };
    const double before = apart();
    Player().PauseCallback();  // the music is still to begin
    EXPECT_LT(before, 0);
    for (const double seconds : {0.0, 12.0, 27.21}) {
        if (seconds > 0) {
            host.RunFor(seconds);
            Player().JumpCallback();
            host.RunFor(0.1);
            Player().PauseCallback();
        }
        EXPECT_FALSE(Player().playing);
        const int health = Player().health, misses = Score().missedInputs;
        host.RunFor(2);
        EXPECT_EQ(Player().health, health);
        EXPECT_EQ(Score().missedInputs, misses);  // the jump waits, too
        Find<PauseController>()->Resume();
        Find<PauseController>()->Resume();
        host.RunFor(2.9);
        EXPECT_FALSE(Player().playing);
        host.RunFor(0.2);
        EXPECT_TRUE(Player().playing);
        EXPECT_NEAR(apart(), before, engine::Host::kFrame * 1.01);
        host.RunFor(2);
        EXPECT_NEAR(Player().musicSource->Time(), std::max(0.0, Player().MusicPosition()), 0.002);
    }
}

TEST_F(Sablestep, JumpsAndSwingsAreJudgedByWhatTheyMeet) {
    Open("on-air-4");
    Player().JumpCallback();
    host.RunFor(0.3);
    EXPECT_EQ(Score().missedInputs, 0);  // practice, before the first attack has counted
    Score().AttackDodged();
    const int health = Player().health;

    AttackController& wave = PutAttack(&CombatController::AttackGround, 2);
    Player().JumpCallback();
    host.RunFor(0.15);
    EXPECT_TRUE(wave.jumped);
    EXPECT_FALSE(wave.hit);
    host.RunFor(0.2);
    EXPECT_EQ(Score().missedInputs, 0);

    AttackController& wheel = PutAttack(&CombatController::AttackGroundRed, 2);
    wheel.Owner().SetPosition(Player().Owner().Position() + engine::Vec3(0, 1, 0));
    Player().SwingCallback();
    host.RunFor(0.15);
    EXPECT_TRUE(wheel.countered);
    host.RunFor(0.6);
    EXPECT_EQ(Score().counteredAttacks, 1);
    EXPECT_EQ(Score().currentScore, 104 + 540 + 224);  // the wheel is back before the wave is gone

    Player().SwingCallback();
    Player().SwingCallback();  // settles the first
    EXPECT_EQ(Score().missedInputs, 1);
    EXPECT_EQ(Player().health, health - 1);
    host.RunFor(0.3);
    EXPECT_EQ(Player().health, health - 2);
    EXPECT_TRUE(Player().isImmune);

    AttackController& wall = PutAttack(&CombatController::AttackWall, 2);
    host.RunFor(0.15);
    EXPECT_FALSE(wall.hit);  // the immune are spared by walls
    Combat().StartLaser(2);
    Combat().StartLaser(7);
    AttackController& beam = PutAttack(&CombatController::AttackGround, 2);
    Combat().StopLaser(2);
    EXPECT_TRUE(beam.laser);
    Player().JumpCallback();
    host.RunFor(0.15);
    EXPECT_TRUE(beam.hit);  // and nobody jumps over a laser
}

TEST_F(Sablestep, AHitByTheLastAttackIsPartOfTheResult) {
    Open("on-air-4");
    Score().AttackDodged();
    PutAttack(&CombatController::AttackWall, 2);
    host.RunFor(0.15);
    Combat().WinPlay();
    EXPECT_EQ(Score().grade, "D");
    host.RunFor(2);
    EXPECT_EQ(Score().hurtAttacks, 1);  // not once more when it leaves the screen
}

TEST_F(Sablestep, ModifiersChangeWhatHurtsAndWhatItIsWorth) {
    engine::ThePreferences().SetBool("current-mod-hardcore", true);
    engine::ThePreferences().SetBool("current-mod-phantoms", true);
    Open("on-air-4");
    EXPECT_EQ(Player().playerStats.maxHealth, 1);
    EXPECT_NEAR(Score().difficultyMod, 1.68f, 1e-4f);
    Score().AttackCountered();
    EXPECT_TRUE(Score().CheckScore());
    EXPECT_FALSE(Score().CheckScore());  // an equal one is no new high score
    const Highscore kept = Combat().baseMap->GetHighscore(4);
    EXPECT_EQ(kept.score + kept.rank + kept.mods, "00000533SPH");
    Player().TakeDamage(1, true);
    EXPECT_TRUE(Player().death);

    engine::ThePreferences().SetBool("current-mod-apprentice", true);  // goes before the other
    engine::ThePreferences().SetBool("current-mod-hardcore", false);
    Open("on-air-4");
    Player().TakeDamage(50, false);
    EXPECT_FALSE(Player().death);
    EXPECT_LT(Player().health, 1);
}

TEST_F(Sablestep, GradesFollowFromAccuracy) {
    struct Case {
        int dodged, hit, missed;
        const char* grade;
    };
    for (const Case& c : {Case{10, 0, 1, "D"}, Case{49, 1, 0, "B"}, Case{50, 0, 0, "S"}, Case{99, 1, 0, "A"},
                          Case{95, 5, 0, "C"}, Case{94, 6, 0, "D"}, Case{0, 0, 0, ""}}) {
        ScoreController& score = engine::Create("score").Add<ScoreController>();
        for (int i = 0; i < c.dodged; ++i) score.AttackDodged();
        for (int i = 0; i < c.hit; ++i) score.AttackHit();
        for (int i = 0; i < c.missed; ++i) score.MissInput();
        score.AttackLaser();
        EXPECT_EQ(score.grade, c.grade) << c.dodged;
        engine::Destroy(score.Owner());
    }
    EXPECT_EQ(ScoreController::CalculatedHitValue(100, 1, 1), 104);
    EXPECT_EQ(ScoreController::CalculatedHitValue(100, 25, 1), 200);
    EXPECT_EQ(ScoreController::CalculatedHitValue(500, 1, 1), 520);
    EXPECT_EQ(ScoreText(123456789), "123456789");
}

TEST_F(Sablestep, TheMenuKeepsWhatIsChosen) {
    engine::ThePreferences().SetInt("menu-position", 9);
    MainMenuController* menu = &OpenMenu();
    EXPECT_EQ(menu->songPosition, 2);  // the last there is
    menu->MoveSongLeft();
    host.RunFor(0.5);
    menu->SelectMap();
    menu->MoveSongLeft();
    EXPECT_EQ(menu->selectedMap->mapCode, "on-air");
    menu->ChangeHardcoreFeature();
    menu->ChangePhantomFeature();
    EXPECT_NEAR(menu->ScoreModifier, 1.68f, 1e-4f);
    menu->ChangeApprenticeFeature();
    EXPECT_FALSE(menu->modHardcore);
    menu->SetHardMode();
    menu->ChangeDifficultyRight();
    EXPECT_EQ(menu->SelectedDifficulty, 6);
    menu->CancelCallback();
    menu->SelectCallback();
    EXPECT_EQ(menu->SelectedDifficulty, 6);
    EXPECT_TRUE(menu->modApprentice && menu->modPhantom && !menu->modHardcore);
    menu->MoveDownCallback();
    EXPECT_EQ(menu->MenuPosition, 6);
    menu->MoveLeftCallback();
    EXPECT_EQ(engine::ThePreferences().Int("hs-diff-on-air"), 5);
    menu->MoveUpCallback();
    menu->MoveRightCallback();
    menu->MoveUpCallback();
    EXPECT_EQ(menu->MenuPosition, 3);

    menu->SettingsCallback();
    for (int i = 0; i < 30; ++i) menu->MoveRightCallback();
    EXPECT_NEAR(engine::ThePreferences().Float("config-volumebgm"), 2, 1e-4f);
    menu->MoveUpCallback();
    EXPECT_EQ(menu->settings->configPosition, 17);
    menu->settings->configPosition = 3;
    menu->MoveRightCallback();
    EXPECT_TRUE(engine::Window::WantsFullscreen());
    menu->SettingsCallback();
    menu->MoveLeftCallback();
    EXPECT_EQ(menu->MenuPosition, 0);
    menu->SelectCallback();
    ASSERT_TRUE(Until([] { return Find<PlayerController>(); }, 5));
    EXPECT_EQ(Combat().combatStats.mapDifficulty, 5);
    EXPECT_EQ(engine::TheDevice().orientation, engine::Orientation::Landscape);
    host.RunFor(3);
    Find<PauseController>()->Quit();
    ASSERT_TRUE(Until([] { return Find<MainMenuController>(); }, 5));
    safemode::SmallGames::Open("selector");
    host.RunFor(2);
    EXPECT_EQ(engine::TheDevice().orientation, engine::Orientation::Portrait);
    EXPECT_FALSE(engine::Window::WantsFullscreen()) << "the rest of the game has no switch for it";
}

}  // namespace game::sablestep
