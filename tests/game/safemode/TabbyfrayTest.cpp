#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/files/DataFolder.h"
#include "engine/host/Host.h"
#include "engine/host/ScriptCommands.h"
#include "engine/input/Input.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/tabbyfray/assets/PoolMgr.h"
#include "game/safemode/tabbyfray/beat/FeverMgr.h"
#include "game/safemode/tabbyfray/beat/PlayerFuncMgr.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/beat/RhythmNewMgr.h"
#include "game/safemode/tabbyfray/bosses/BossStateMachine.h"
#include "game/safemode/tabbyfray/bosses/SpinpawBossEnemy.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/core/TimerMgr.h"
#include "game/safemode/tabbyfray/hero/Character.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/hero/PlayerStateSystem.h"
#include "game/safemode/tabbyfray/levels/GameSystemManager.h"
#include "game/safemode/tabbyfray/levels/MapManager.h"
#include "game/safemode/tabbyfray/panels/GoHome.h"
#include "game/safemode/tabbyfray/run/RhythmCreateEnemy.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"
#include "game/safemode/tabbyfray/story/DialogUI.h"
#include "game/safemode/tabbyfray/story/IllustrationSequenceMgr.h"
#include "game/safemode/tabbyfray/tables/TableMgr.h"
#include "game/safemode/tabbyfray/tables/TextMgr.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {
namespace {

using enum E_EventType;

struct Tabbyfray : testing::Test {
    void Open(const std::string& level) {
        safemode::SmallGames::Open("tabbyfray", level);
        host.RunFor(7);  // and the hero has walked in
        ASSERT_NE(PlayerMgr::Instance().PlayerTrans(), nullptr);
    }
    void OpenYard() {
        engine::TheScenes().Load("tabbyfray/TimerScene");
        host.RunFor(1);
    }
    void Until(float inBar) {
        for (int i = 0; i < 600 && std::abs(RhythmMgr::Instance().SecondsInBar() - inBar) > 0.02f; ++i) {
            host.RunFor(1.0 / 60);
        }
    }
    void Press(engine::Key key) {
        engine::TheInput().ReportKey(key, true);
        engine::TheInput().ReportKey(key, false);
        host.RunFor(1.0 / 60);
    }
    void PauseForTheFirstTime() {
        Press(engine::Key::Escape);  // a worker reads the panel when it is first asked for
        for (int i = 0; i < 6000 && !engine::IsActiveInWorld("PausePanel"); ++i) host.RunFor(1.0 / 60);
    }
    std::vector<double> Bars() const {  // where in its four seconds the music was
        std::vector<double> starts;
        constexpr std::string_view kSays = "a bar begins at ";
        for (const engine::LogLine& line : log.lines) {
            const std::size_t at = line.text.find(kSays);
            if (at != line.text.npos) starts.push_back(std::stod(line.text.substr(at + kSays.size())));
        }
        return starts;
    }
    engine::LogCapture log;
    engine::Host host{{.headless = true, .scene = "Empty"}};
};

}  // namespace

// ---------------------------------------------------------------- managers
TEST_F(Tabbyfray, AnEventCarriesWhatItsFirstListenerSaid) {
    EventCenter& events = EventCenter::Instance();
    int heard = 0;
    const EventCenter::Handler<int> add = [&](int by) { heard += by; };
    events.AddEventListener<int>(E_Fever_Change, add);
    events.EventTrigger<int>(E_Fever_Change, 3);
    EXPECT_THROW(events.EventTrigger(E_Fever_Change), std::logic_error);
    EXPECT_THROW(events.EventTrigger<float>(E_Fever_Change, 1), std::logic_error);
    EXPECT_EQ(heard, 3);
    events.RemoveEventListener<int>(E_Fever_Change, add);
    events.EventTrigger(E_Fever_Change);  // nobody decides any more
}

TEST_F(Tabbyfray, PoolTakesBackTheOldestAtItsCap) {
    PoolMgr& pool = PoolMgr::Instance();
    engine::Entity& first = pool.GetObj("Sound/soundObj");
    std::set<engine::Entity*> others;
    while (true) {
        engine::Entity& next = pool.GetObj("Sound/soundObj");
        if (&next == &first) break;
        ASSERT_TRUE(others.insert(&next).second);
        ASSERT_LT(others.size(), 100u);
    }
    pool.PushObj(first);
    pool.PushObj(first);
    EXPECT_EQ(&pool.GetObj("Sound/soundObj"), &first);
    EXPECT_NE(&pool.GetObj("Sound/soundObj"), &first);
}

TEST_F(Tabbyfray, TimersCallAtIntervalsAndStandStillWhenTold) {
    int calls = 0, ends = 0;
    TimerMgr& timers = TimerMgr::Instance();
    const int key = timers.CreateTimer(false, 1000, [&] { ++ends; }, 300, [&] { ++calls; });
    host.RunFor(0.65);
    timers.StopTimer(key);
    host.RunFor(5);
    EXPECT_EQ(calls, 2);
    timers.StartTimer(key);
    host.RunFor(1);
    EXPECT_EQ(calls, 3);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(timers.HasTimer(key));
}

TEST_F(Tabbyfray, TextsComeInBothLanguages) {
    TableMgr::Instance().InitializeAsync({});
    TextMgr& texts = TextMgr::Instance();
    EXPECT_EQ(texts.GetText(1203), "The way is blocked.");
    texts.SetCurLan(E_GameLanguage::Chinese);
    EXPECT_EQ(texts.GetText(1203), "路被挡住了。");
    EXPECT_EQ(texts.GetText(99999), "");
}

// ---------------------------------------------------------------- progress
TEST_F(Tabbyfray, LevelsOpenOneAfterTheOther) {
    MapManager& map = MapManager::Instance();
    using Level = GameConstHelper::Level;
    const struct {
        Level won, next;
    } steps[] = {{{1, 2}, {1, 1}}, {{1, 1}, {1, 2}}, {{1, 1}, {1, 2}}, {{1, 2}, {1, 3}},
                 {{1, 3}, {1, 4}}, {{1, 4}, {1, 5}}, {{1, 5}, {2, 1}}, {{1, 6}, {2, 1}}};
    for (const auto& [won, next] : steps) {
        map.CompleteLevel(won.first, won.second);
        EXPECT_EQ(map.Progress(), next) << won.second;
    }
    map.Save();
    map.Load();
    EXPECT_EQ(map.Progress(), Level(2, 1));
}

// Who is stopped or struck while he still falls has won all the same.
TEST_F(Tabbyfray, AWinOverSpinpawIsKeptAtOnceAndOnlyOnce) {
    MapManager& map = MapManager::Instance();
    for (const int won : {1, 2}) map.CompleteLevel(1, won);
    Open("1-3");
    int opened = 0;
    map.OnLevelStatusChanged += [&] { ++opened; };
    const auto spinpaw = engine::TheAssets().Load<engine::Template>("templates/tabbyfray/foes/Spinpaw");
    auto& boss = *engine::Copy(spinpaw->Root()).Get<SpinpawBossEnemy>();
    host.RunFor(0.1);
    boss.Hp()->OnDie();
    host.RunFor(0.1);
    map.Load();
    EXPECT_EQ(map.Progress(), GameConstHelper::Level(1, 4));
    EXPECT_FALSE(engine::IsActiveInWorld("LevelWinPanel"));
    PlayerMgr::Instance().PlayerTrans()->Get<Character>()->GetDamage(99, &boss.Owner());
    host.RunFor(0.5);
    EXPECT_FALSE(engine::IsActiveInWorld("LevelFailPanel"));
    boss.OnLevelEndAnimTrigger();
    host.RunFor(2);
    EXPECT_TRUE(engine::IsActiveInWorld("LevelWinPanel"));
    EXPECT_EQ(map.Progress(), GameConstHelper::Level(1, 4));
    EXPECT_EQ(opened, 1);
}

TEST_F(Tabbyfray, DamagedProgressIsSetAsideAndTheFirstLevelOpens) {
    engine::TheDataFolder().Write("MapData.json", R"({"currentPlayMainLe)");
    MapManager::Instance().Load();
    EXPECT_EQ(MapManager::Instance().Progress(), GameConstHelper::Level(1, 1));
    bool isKept = false;
    for (const std::string& file : engine::TheDataFolder().Files()) {
        isKept |= file != "MapData.json" && file.starts_with("MapData");
    }
    EXPECT_TRUE(isKept);
}

// ---------------------------------------------------------------- bars
TEST_F(Tabbyfray, BarsBeginWithTheMusicAlsoAfterPausesAndOtherMusic) {
    Open("1-2");
    host.RunFor(9.3);
    Press(engine::Key::Escape);
    host.RunFor(3.1);
    Press(engine::Key::Escape);
    host.RunFor(8);
    RhythmMgr::Instance().PauseOrResumeRhythm(true, true);  // in mid-bar, for a cut-scene
    host.RunFor(6.7);
    RhythmMgr::Instance().PauseOrResumeRhythm(false, true);
    host.RunFor(9);
    RhythmMgr::Instance().StartRhythm("DjCat");
    host.RunFor(13);
    const std::vector<double> bars = Bars();
    EXPECT_GE(bars.size(), 9u);
    for (const double start : bars) EXPECT_NEAR(start, 1.46, 0.011);
}

TEST_F(Tabbyfray, APauseInTheFrameOfABarLosesNone) {
    Open("1-2");
    PauseForTheFirstTime();
    Press(engine::Key::Escape);
    for (const double at : {1.4, 1.417, 1.434, 1.45, 1.467}) {
        for (int i = 0; i < 300; ++i) {  // one frame of the music's round
            const double phase = std::fmod(MusicMgr::Instance().GetMusicSeconds(), 4);
            if (phase >= at && phase < at + 0.017) break;
            host.RunFor(1.0 / 60);
        }
        Press(engine::Key::Escape);
        host.RunFor(1);
        Press(engine::Key::Escape);
        host.RunFor(0.2);
        EXPECT_GE(RhythmMgr::Instance().SecondsInBar(), 0) << at;
    }
}

TEST_F(Tabbyfray, APauseInTheFrameOfAStartOrStopUndoesNeither) {
    Open("1-2");
    RhythmMgr& rhythm = RhythmMgr::Instance();
    const auto begunBars = [&] {
        const std::size_t before = Bars().size();
        host.RunFor(8);
        return Bars().size() - before;
    };
    rhythm.StartOrStopRhythm(false, true, true, true);
    Press(engine::Key::Escape);
    host.RunFor(0.5);
    EXPECT_FALSE(engine::IsActiveInWorld("PausePanel"));  // the next scene would begin below it
    rhythm.CancelFunc(true);                              // as that scene does
    PauseForTheFirstTime();
    rhythm.StartOrStopRhythm(true, true, true, true);
    host.RunFor(1);
    EXPECT_FALSE(MusicMgr::Instance().IsBKMusicPlaying());
    Press(engine::Key::Escape);
    EXPECT_EQ(begunBars(), 2u);
    Press(engine::Key::Escape);
    rhythm.PauseOrResumeRhythm(true, true);  // for a cut-scene
    Press(engine::Key::Escape);
    EXPECT_EQ(begunBars(), 0u);
}

TEST_F(Tabbyfray, AHelpfulTipStaysWhenTheBarWasWrong) {
    Open("1-2");
    EventListeners listeners;
    listeners.Add<E_RhythmToAction>(E_Rhythm_Trigger,
                                    [](E_RhythmToAction) { RhythmMgr::Instance().ShowPanelText(1205); });
    Until(1.5f);
    Press(engine::Key::Left);
    host.RunFor(1.2);
    listeners.Clear();
    const auto* tip = engine::TheWorld().Find("txtTips");
    ASSERT_NE(tip, nullptr);
    EXPECT_EQ(tip->Get<engine::Label>()->text, TextMgr::Instance().GetText(1205));
}

TEST_F(Tabbyfray, APressBesideTheBeatUsesItUp) {
    Open("1-2");
    Until(0.1f);
    std::vector<E_RhythmToAction> commands;
    EventListeners listeners;
    listeners.Add<E_RhythmToAction>(E_Rhythm_Trigger, [&](E_RhythmToAction command) { commands.push_back(command); });
    for (const bool isEarly : {false, true}) {
        Until(0.1f);
        if (isEarly) Press(engine::Key::Right);
        for (const auto& [at, key] : {std::pair(0.35f, engine::Key::Right), std::pair(1.15f, engine::Key::Right),
                                      std::pair(1.5f, engine::Key::Left), std::pair(2.0f, engine::Key::Right)}) {
            Until(at);
            Press(key);
        }
        host.RunFor(1);
    }
    listeners.Clear();
    EXPECT_EQ(commands, (std::vector{E_RhythmToAction::Move, E_RhythmToAction::Error}));
    EXPECT_EQ(PlayerMgr::Instance().moveStep, 1);
}

// ---------------------------------------------------------------- ends
TEST_F(Tabbyfray, TheFirstEndOfALevelStands) {
    for (const bool isWon : {true, false}) {
        UIMgr::Instance().HideAll();
        Open("1-2");
        EventCenter::Instance().EventTrigger(isWon ? E_Level_End : E_Player_Die);
        EventCenter::Instance().EventTrigger(isWon ? E_Player_Die : E_Level_End);
        host.RunFor(2);
        EXPECT_EQ(engine::IsActiveInWorld("LevelWinPanel"), isWon);
        EXPECT_EQ(engine::IsActiveInWorld("LevelFailPanel"), !isWon);
        EXPECT_EQ(MapManager::Instance().Progress(), GameConstHelper::Level(1, 1));  // 1-1 comes first
    }
}

TEST_F(Tabbyfray, APauseInTheFrameOfTheEndGivesWayToTheResult) {
    for (const auto& [level, end] : {std::pair("1-2", E_Level_End), {"1-2", E_Player_Die}, {"2-1", E_Player_Die}}) {
        UIMgr::Instance().HideAll();
        Open(level);
        PauseForTheFirstTime();
        EventCenter::Instance().EventTrigger(end);
        host.RunFor(2);
        EXPECT_TRUE(engine::IsActiveInWorld(end == E_Level_End ? "LevelWinPanel" : "LevelFailPanel"));
        EXPECT_FALSE(engine::IsActiveInWorld("PausePanel"));
    }
}

TEST_F(Tabbyfray, TheMapHasMusicAndNothingOfTheLevel) {
    Open("1-2");
    BackToMap();
    EventCenter::Instance().EventTrigger(E_Player_Die);  // the level goes on until the map is there
    host.RunFor(1);
    EXPECT_TRUE(engine::IsActiveInWorld("MapPanel"));
    EXPECT_FALSE(engine::IsActiveInWorld("LevelFailPanel"));
    EXPECT_TRUE(MusicMgr::Instance().IsBKMusicPlaying());
}

TEST_F(Tabbyfray, APausedRunStrikesNobody) {
    safemode::SmallGames::Open("tabbyfray", "2-1");
    host.RunFor(3);
    for (int page = 0; page < 3; ++page) IllustrationSequenceMgr::Instance().ShowCurrentStep();
    PauseForTheFirstTime();
    Press(engine::Key::Escape);
    const RhythmCreateEnemy* foe = nullptr;
    for (int i = 0; i < 1200 && (!foe || foe->timeCounter < 1.1f); ++i) {
        host.RunFor(1.0 / 60);
        foe = engine::TheWorld().FindAny<RhythmCreateEnemy>();
    }
    ASSERT_NE(foe, nullptr);
    const auto strikeBothWays = [&] {
        Press(engine::Key::Left);
        Press(engine::Key::Right);
        return foe->isDead;
    };
    Press(engine::Key::Escape);
    EXPECT_FALSE(strikeBothWays());
    Press(engine::Key::Escape);
    EXPECT_TRUE(strikeBothWays());
}

TEST_F(Tabbyfray, ALevelBeginsWithoutTheBossesRules) {
    PlayerFuncMgr::Instance().CanSpecialAtk = true;
    RhythmMgr::Instance().hitThreshold = 0.25f;
    Open("1-2");
    EXPECT_FALSE(PlayerFuncMgr::Instance().CanSpecialAtk);
    EXPECT_FLOAT_EQ(RhythmMgr::Instance().hitThreshold, 0.2f);
    EXPECT_FALSE(PlayerFuncMgr::Instance().CanRain);  // not learnt yet
}

// ---------------------------------------------------------------- the yard
TEST_F(Tabbyfray, TheYardsJudgeKnowsThreePatterns) {
    OpenYard();
    RhythmNewMgr& judge = *RhythmNewMgr::Instance();
    E_RhythmToAttack heard{};
    EventListeners listeners;
    listeners.Add<E_RhythmToAttack>(E_Rhythm_Trigger, [&](E_RhythmToAttack command) { heard = command; });
    using enum engine::Key;
    using Command = E_RhythmToAttack;
    const struct {
        std::array<engine::Key, 3> keys;
        float early;
        Command command;
        int fever;
    } bars[] = {{{J, J, J}, 0.05f, Command::CloseCombatAtk, 6},
                {{K, K, K}, 0.15f, Command::RemoteAtk, 3},
                {{J, None, J}, 0.05f, Command::Defense, 4},
                {{J, J, K}, 0.05f, Command::None, 6},
                {{J, J, J}, 0.25f, Command::None, 0}};
    for (const auto& bar : bars) {
        heard = {};
        FeverMgr::Instance().ResetFever();
        judge.StartOrStopRhythm(true, true, true);
        host.RunFor(0.5 - static_cast<double>(bar.early));
        for (const engine::Key key : bar.keys) {
            Press(key);
            host.RunFor(0.5 - 1.0 / 60);
        }
        host.RunFor(0.25);
        judge.AddFever();
        EXPECT_EQ(heard, bar.command);
        EXPECT_EQ(FeverMgr::Instance().CurFever(), bar.fever);
    }
}

TEST_F(Tabbyfray, WordsNeverReadBackwards) {
    OpenYard();
    const auto turn = [&](engine::Key key) {
        engine::TheInput().ReportKey(key, true);
        host.RunFor(0.3);
        engine::TheInput().ReportKey(key, false);
    };
    turn(engine::Key::Left);
    Press(engine::Key::Space);  // his friend speaks, and then he
    host.RunFor(1);
    Press(engine::Key::Space);
    for (const engine::Key key : {engine::Key::Left, engine::Key::Right, engine::Key::Left}) {
        turn(key);
        host.RunFor(0.5);
        const auto* bubble = engine::TheWorld().FindAny<DialogUI>();
        ASSERT_NE(bubble, nullptr);
        EXPECT_GT(bubble->Owner().WorldScale().x, 0);
    }
}

TEST_F(Tabbyfray, TheYardCanBeCrossed) {
    OpenYard();
    const auto& hero = *PlayerMgr::Instance().PlayerTrans();
    const auto run = [&](engine::Key key, const std::function<bool()>& there) {
        engine::TheInput().ReportKey(key, true);
        for (int i = 0; i < 300 && !there(); ++i) host.RunFor(1.0 / 60);
        engine::TheInput().ReportKey(key, false);
        host.RunFor(0.1);
    };
    const auto runTo = [&](engine::Key key, float x) {
        run(key, [&] { return (hero.Position().x > x) == (key == engine::Key::Right); });
        EXPECT_NEAR(hero.Position().x, x, 1);
    };
    const auto strike = [&](E_RhythmToAttack command) {
        EventCenter::Instance().EventTrigger<E_RhythmToAttack>(E_Rhythm_Trigger, command);
        host.RunFor(1);
    };
    run(engine::Key::Left, [&] { return hero.Position().x < -11.3f; });  // into the water, and back
    host.RunFor(1);
    EXPECT_NEAR(hero.Position().x, 0, 0.5);
    run(engine::Key::Right, [&] { return false; });
    EXPECT_LT(hero.Position().x, 5);  // the crates are in his way
    strike(E_RhythmToAttack::CloseCombatAtk);
    strike(E_RhythmToAttack::CloseCombatAtk);
    EXPECT_EQ(engine::TheWorld().Find("Crate1"), nullptr);
    EXPECT_NE(engine::TheWorld().Find("Crate2"), nullptr);
    strike(E_RhythmToAttack::RemoteAtk);
    EXPECT_EQ(engine::TheWorld().Find("Crate2"), nullptr);
    runTo(engine::Key::Right, 16);
    EXPECT_GT(hero.Position().y, 5);  // thrown up by the mushroom
    run(engine::Key::Right, [&] { return false; });
    EXPECT_LT(hero.Position().x, 23);  // there is no way over the door
    Press(engine::Key::U);             // so heavy that the mushroom lets him be
    runTo(engine::Key::Left, 12);
    host.RunFor(1);
    runTo(engine::Key::Right, 17.4f);
    host.RunFor(1.5);
    run(engine::Key::Right, [&] { return engine::IsActiveInWorld("SafeMode_Tabbyfray_Home"); });
    EXPECT_TRUE(engine::IsActiveInWorld("SafeMode_Tabbyfray_Home"));
}

TEST_F(Tabbyfray, EmberpawThrowsNothingWhileHeFlees) {
    Open("1-2");  // this scene brings the hero
    engine::TheScenes().Load("tabbyfray/1-6-2");
    host.RunFor(1);
    engine::Entity* emberpaw = GameSystemManager::instance()->enemyBoss.Get();
    emberpaw->SetActive(true);
    host.RunFor(0.1);
    emberpaw->Get<BossStateMachine>()->ChangeState(BossState::ThrowSpear);
    auto* hp = emberpaw->Get<Character>();
    hp->currentHp = hp->maxHp / 2;
    for (int i = 0; i < 300; ++i) {
        host.RunFor(1.0 / 60);
        ASSERT_FALSE(engine::IsActiveInWorld("Skewer")) << i;
    }
}

TEST_F(Tabbyfray, EmberpawNeverDoesTheSameFourTimes) {
    auto& boss = engine::Create("boss").Add<BossStateMachine>();
    boss.spearPrefab = boss.Owner();
    host.RunFor(0.1);
    std::map<BossState, int> drawn;
    int same = 0, most = 0;
    for (BossState before = BossState::Hit; drawn[BossState::Idle] < 500; before = boss.currentState) {
        boss.SwitchToNextState();
        ++drawn[boss.currentState];
        same = boss.currentState == before ? same + 1 : 1;
        most = std::max(most, same);
    }
    EXPECT_EQ(most, 3);
    EXPECT_GT(drawn[BossState::ThrowSpear], 150);
    EXPECT_GT(drawn[BossState::FireBreath], 150);
}

}  // namespace game::tabbyfray
