// The older play: its tiles, its music, and a player who errs.
#include <fmt/format.h>

#include "../session/PlayCourse.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "engine/files/Preferences.h"
#include "engine/input/Input.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/audio/NoctaviaNativeAudio.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/tables/RewardTables.h"
#include "game/legacy/OlderPlayHooks.h"
#include "game/legacy/play/OlderPlayController.h"
#include "game/legacy/play/ZivuzEzuvazediGamePlaySyncOp3.h"
#include "game/legacy/play/field/NoctaviaSoundControlSyncOp3.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/legacy/play/tiles/NoteBonus.h"
#include "game/legacy/play/tiles/NoteStartSyncOp3.h"
#include "game/legacy/play/tiles/NoteTutorialJun2.h"
#include "game/legacy/play/views/ContinuePopUpControllerSyncOp3.h"
#include "game/legacy/play/views/InfoTile.h"
#include "game/legacy/play/views/ProgessFriendPoint.h"
#include "game/legacy/play/views/TutorialJun2.h"
#include "game/player/records/ChallengeBestScore.h"
#include "game/rewards/DailyQuestService.h"
#include "game/session/bars/ProgressScoreInGame.h"
#include "game/session/losing/popup/ContinuePopUpAB_Apr1.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/tiles/NoctaviaGameplayData.h"
#include "game/tiles/older/ChooseTiles.h"
#include "platform/audio/AudioOutputs.h"

using namespace game;

namespace {

using GameState = ZivuzEzuvazediGamePlaySyncOp3::GameState;

constexpr int kTiles = 12, kHeld = 5;

// Twelve tiles half a second apart, the sixth of them held for nearly a second.
std::string OlderChart() {
    MidiWriter writer;
    writer.Track("").Tempo(0, 500'000).Track("notes");
    for (int i = 0, at = 0; i < kTiles; ++i) {
        writer.Notes({{96, 1, at, at + (i == kHeld ? 900 : 60)}});
        at += i == kHeld ? 960 : 480;
    }
    const auto bytes = writer.Bytes();
    return {bytes.begin(), bytes.end()};
}

struct OlderScene : PlayCourse {
    OlderScene() {
        Serve("tune.mid", OlderChart());
        song->UpdateSongTrackClip(8);
        engine::ThePreferences().SetInt(TutorialJun2::kShownKey, 1);
    }
    ~OlderScene() override { GameConst::OfRun().isPlayAuto = false; }

    template <class T>
    static T& The() {
        return *engine::Ref<T>(engine::TheWorld().FindAny<T>(engine::Inactive::Include));
    }
    static OlderTileField& Field() { return The<OlderTileField>(); }
    static ZivuzEzuvazediGamePlaySyncOp3& Logic() { return The<ZivuzEzuvazediGamePlaySyncOp3>(); }
    static bool IsReady() { return engine::TheWorld().FindAny<OlderTileField>() && Field().gameStarted; }

    void OpenOlder(const char* theme = "DEFAULT") {
        GlobalService::Instance().SetSongToPlay(song, theme, mode, "test");
        SSSceneManager::Instance()->Screen(OlderPlayController::kScene);
        ASSERT_TRUE(Until(&IsReady));
        Frames(70);
    }
    void TouchAt(engine::Vec3 world, int frames = 1, int finger = 0) {
        const engine::FingerSource source{engine::FingerSource::Is::Script, finger};
        const engine::Vec3 at = Field().noteCamera->WorldToScreen(world);
        engine::TheInput().ReportDown(source, {at.x, at.y});
        Frames(frames);
        engine::TheInput().ReportUp(source);
        Frames();
    }
    void TapStart() { TouchAt(Field().startObj->Owner().ToWorld({136, 240, 0})); }
    static NoteBase* Next() {
        for (const auto& note : Field().ActiveNotes()) {
            if (note->isClickable) return note.Get();
        }
        return nullptr;
    }
    // Taps the next tile exactly on the line.
    void TapNext(int frames = 1) {
        const engine::Ref<NoteBase> next = Next();
        ASSERT_TRUE(Until([&] { return next->Owner().LocalPosition().y + 240 <= Field().GetPerfectLocation().y; }, 5));
        TouchAt(next->Owner().ToWorld({136, 240, 0}), frames);
        EXPECT_TRUE(next->isFinish);
    }
    // Five plays with a headset are the quest of the day, whichever that is.
    static const QuestElementModel& HeadsetQuest() {
        const auto table = ConfigManager::Instance().configDailyQuest = std::make_shared<ConfigDailyQuest>();
        std::string rows =
            "dayGroup\tid\tdescription\tparamEffect\tparamValue\ttypeParam\ttypeShowUI\trubyReward\t"
            "expReward\tlevelUnlock\tcustomData\n";
        for (int id = 0; const char* day : {"MON", "TUES", "WEDNES", "THURS", "FRI", "SATUR", "SUN"}) {
            rows += fmt::format("{}DAY\t{}\t\tHEADPHONE\t5\tADD\tNUMBER\t1\t0\t0\t\n", day, ++id);
        }
        table->LoadFromString(rows);
        platform::TheAudioOutputs().Plug("Night Buds;TYPE_BLUETOOTH_A2DP");
        DailyQuestService::Instance().NextDayQuestSong();
        return DailyQuestService::Instance().GetDailyQuest()->quest_data.at(0);
    }
    static bool IsOffered() {
        return ContinuePopUpAB_Apr1::Shared().isActivePopup && !SSSceneManager::Instance()->M_IsBusy();
    }
};

}  // namespace

TEST_F(OlderScene, ByItselfItPlaysEveryTileOnceInEachTurnAndInStepWithTheSong) {
    GameConst::OfRun().isPlayAuto = true;
    int taps = 0;
    for (int play = 0; play < 2; ++play) {  // of the same scene
        SCOPED_TRACE(play);
        OpenOlder();
        std::map<int, std::pair<int, int>> seen;  // turn and place in the song of each tile
        taps = 0;
        const auto tapped = [&taps](int judgement) {
            ++taps;
            EXPECT_EQ(judgement, NoteBase::kPerfect);
            const auto last = std::ranges::find_if(Field().ActiveNotes(), [](const auto& n) { return n->isClickable; });
            EXPECT_NEAR(NoctaviaSoundControlSyncOp3::GetTimeInPlayNow(), (*std::prev(last))->data->timeAppear, 0.05)
                << taps;
        };
        if (play == 0) Field().onTappedNote += tapped;
        TapStart();
        EXPECT_FALSE(Logic().field->audio1->IsInStretch());  // the first tile starts the music
        EXPECT_TRUE(Until(
            [&] {
                for (const auto& note : Field().ActiveNotes())
                    seen[note->globalIndex] = {note->coffLoop, note->tileIndex};
                return taps == 2 * kTiles;
            },
            30));
        std::set<std::pair<int, int>> different;
        for (const auto& [index, place] : seen) different.insert(place);
        EXPECT_EQ(different.size(), seen.size());
        for (int i = 0; i < 2 * kTiles; ++i) EXPECT_TRUE(different.contains({i / kTiles, i % kTiles})) << i;
        EXPECT_EQ(TheCounter().score, 2 * (5 * kTiles + 2));  // 1350 units high: three tiles, less one
        EXPECT_EQ(NoctaviaGameplayData::Instance().Star(), 5);
        SceneManager::OpenScene(Scenes::MergeSceneUI_3, {}, false, true);
        ASSERT_TRUE(Until([] { return !Field().Active(); }));
        Frames(30);
    }
}

TEST_F(OlderScene, FingersTapHoldAndErrAndGoOnWhereTheyLost) {
    OpenOlder();
    TapStart();
    for (int i = 0; i < kHeld; ++i) TapNext();
    EXPECT_EQ(TheCounter().score, 5 * kHeld);
    TapNext(70);  // held to its end
    EXPECT_EQ(TheCounter().score, 5 * kHeld + 5 + 2);

    const engine::Ref<NoteBase> next = Next();
    ASSERT_TRUE(Until([&] { return next->Owner().LocalPosition().y < Field().GetPerfectLocation().y; }, 5));
    TouchAt(next->Owner().ToWorld({next->indexColumn < 2 ? 680.0f : -400.0f, 240, 0}));
    EXPECT_EQ(Logic().CurrentState(), GameState::GameOver);
    ASSERT_TRUE(Until(&IsOffered, 4));
    The<OlderPlayController>().ContinueGame(false);
    SceneManager::CloseScene();
    ASSERT_TRUE(Until([] { return Logic().CurrentState() == GameState::Continue; }, 3));
    Frames(60);
    EXPECT_EQ(Next(), next.Get());
    TouchAt(next->Owner().ToWorld({136, 240, 0}));
    EXPECT_TRUE(next->isFinish);
    EXPECT_NEAR(NoctaviaSoundControlSyncOp3::GetTimeInPlayNow(), next->data->timeAppear, 0.05);
    EXPECT_EQ(Logic().GetPriceForContinuePlaying(), 10);

    OlderPlayHooks::GMPauseGame();
    const float stands = Field().GetBottomPosition();
    Frames(30);
    EXPECT_EQ(Field().GetBottomPosition(), stands);
    OlderPlayHooks::GMContinueGame();
    EXPECT_EQ(Logic().CurrentState(), GameState::Continue);
}

TEST_F(OlderScene, TheOlderOfferTakesThePlaceOfTheOtherAndIsPaidOnce) {
    OpenOlder();
    TapStart();
    ASSERT_TRUE(Until(&IsOffered, 10));
    PlayerDataService::Instance().AddRuby(12 - PlayerDataService::Instance().GetRuby(), false);
    const QuestElementModel& headsets = HeadsetQuest();
    SSSceneManager::Instance()->PopUp("OlderContinue");
    ASSERT_TRUE(Until([] { return engine::TheWorld().FindAny<ContinuePopUpControllerSyncOp3>() && !IsOffered(); }));
    Frames(60);
    auto& offer = The<ContinuePopUpControllerSyncOp3>();
    for (const int gone : {2, 0}) {  // a play that went on twice is offered no more videos
        Logic().numContinue = gone;
        offer.OnSet({});
        EXPECT_EQ(offer.option1->OwnActive(), gone == 0);
    }
    EXPECT_EQ(headsets.value, 1);
    EXPECT_EQ(offer.lbPriceToContinue->text, "x 5");
    offer.OnKeyBack();
    EXPECT_TRUE(offer.objPup2->Active());
    for (int i = 0; i < 3; ++i) offer.ContinueGame();
    offer.FinishGame();
    EXPECT_EQ(PlayerDataService::Instance().GetRuby(), 7);
    EXPECT_TRUE(Until([] { return Logic().CurrentState() == GameState::Continue; }, 3));
    EXPECT_EQ(Logic().numContinue, 1);
}

TEST_F(OlderScene, TheFirstPlayBeginsWithATapOnThePerfectLine) {
    engine::ThePreferences().Delete(TutorialJun2::kShownKey);
    OpenOlder();
    auto& note = The<NoteTutorialJun2>();
    auto& lesson = The<TutorialJun2>();
    TouchAt(note.Owner().ToWorld({136, 240, 0}));
    EXPECT_FALSE(note.isClickable);
    EXPECT_FALSE(lesson.message->text.empty());
    ASSERT_TRUE(Until([&] { return note.isClickable; }, 4));
    Frames(2);  // it comes from above again
    ASSERT_TRUE(Until([&] { return note.Owner().LocalPosition().y + 240 < Field().GetPerfectLocation().y + 100; }, 4));
    EXPECT_NE(Logic().CurrentState(), GameState::Playing);
    TouchAt(note.Owner().ToWorld({136, 240, 0}));
    EXPECT_TRUE(Until([] { return Logic().CurrentState() == GameState::Playing; }, 2));
    EXPECT_FALSE(lesson.Active());
}

TEST_F(OlderScene, ADamagedChartIsFetchedAnewAndOneWithoutNotesSaysSo) {
    Serve("tune.mid", "no chart");
    GlobalService::Instance().SetSongToPlay(song, "DEFAULT", GAME_PLAY_MODE::NORMAL, "test");
    SSSceneManager::Instance()->Screen(OlderPlayController::kScene);
    ASSERT_TRUE(Until([] {
        auto* play = engine::TheWorld().FindAny<OlderPlayController>();
        return play && play->State() == OlderPlayController::UIState::DownloadError;
    }));
    auto& play = The<OlderPlayController>();
    EXPECT_NE(play.lbMessage->text.find("cannot be read"), std::string::npos);
    EXPECT_TRUE(play.buttons->Active());

    Serve("tune.mid", OlderChart());
    std::ofstream(folder + "/" + song->GetNoteDataName()) << "damaged";  // what was kept
    play.OnRetryButtonClicked();
    EXPECT_TRUE(Until(&IsReady));
}

// As after a run that was killed by someone who writes files bit by bit.
TEST_F(OlderScene, HalfASongIsFetchedAnewAndAFullDiskSaysSo) {
    std::ofstream(folder + "/" + song->GetAudioFileName()) << Silence(8).substr(0, 20);
    engine::TheDevice().freeStorage = 0;
    GlobalService::Instance().SetSongToPlay(song, "DEFAULT", mode, "test");
    SSSceneManager::Instance()->Screen(OlderPlayController::kScene);
    ASSERT_TRUE(Until([] {
        auto* play = engine::TheWorld().FindAny<OlderPlayController>();
        return play && play->State() == OlderPlayController::UIState::DownloadError;
    }));
    auto& play = The<OlderPlayController>();
    EXPECT_TRUE(play.buttons->Active());
    EXPECT_NE(play.lbMessage->text.find("no room"), std::string::npos);
    ASSERT_TRUE(Until([] {
        return SSSceneManager::Instance()->TopScene() == "OverloadHardDisk" && !SSSceneManager::Instance()->M_IsBusy();
    }));
    SceneManager::CloseScene();
    engine::TheDevice().freeStorage = 100;
    play.OnRetryButtonClicked();
    EXPECT_TRUE(Until(&IsReady));
    EXPECT_FLOAT_EQ(NoctaviaNativeAudio::Instance().GetClipLength(), 8);
}

TEST_F(OlderScene, ATileCountsOnceHoweverManyFingersTapIt) {
    OpenOlder();
    TapStart();
    const engine::Ref<NoteBase> next = Next();
    ASSERT_TRUE(Until([&] { return next->Owner().LocalPosition().y + 240 <= Field().GetPerfectLocation().y; }, 5));
    const engine::Vec3 at = Field().noteCamera->WorldToScreen(next->Owner().ToWorld({136, 240, 0}));
    for (int finger = 0; finger < 3; ++finger) {
        engine::TheInput().ReportDown({engine::FingerSource::Is::Script, finger}, {at.x, at.y});
    }
    Frames();
    for (int finger = 0; finger < 3; ++finger) engine::TheInput().ReportUp({engine::FingerSource::Is::Script, finger});
    Frames();
    TouchAt(next->Owner().ToWorld({136, 240, 0}));
    EXPECT_EQ(TheCounter().tile_hit, 1);
    EXPECT_EQ(Logic().CurrentState(), GameState::Playing);
}

TEST_F(OlderScene, AChallengeShowsItsScoresAndIsLostAtOnce) {
    engine::ThePreferences().SetText(ChallengeBestScore::kMine, R"({"beginner": 1, "skilled": 23, "master": 4})");
    mode = GAME_PLAY_MODE::CHALLENGE_SKILLED;
    OpenOlder();
    EXPECT_EQ(Logic().infoTile->lbYourScore->text, "Your best: 23");
    EXPECT_EQ(Logic().infoTile->lbWorldScore->text, "World's best: 0");
    for (int play = 0; play < 2; ++play) {  // the second is begun from the result of the first
        if (play == 1) OpenOlder();
        TapStart();
        EXPECT_TRUE(Until([] { return IsAt(Scenes::ResultUI); }, 15));
        EXPECT_FALSE(Field().Active());
    }
}

TEST_F(OlderScene, ABoxBesideATileIsForWhoTapsIt) {
    ConfigManager::Instance().GameConfigsFrb().isActiveBoxEvent = true;
    GameConst::OfRun().isPlayAuto = true;
    OpenOlder();
    TapStart();
    ASSERT_TRUE(Until([] {
        auto* box = engine::TheWorld().FindAny<NoteBonus>();
        return box && box->Owner().LocalPosition().y < Field().GetPerfectLocation().y;
    }));
    const engine::Ref<NoteBonus> box = engine::TheWorld().FindAny<NoteBonus>();
    for (int i = 0; i < 2; ++i) TouchAt(box->Owner().ToWorld({136, 240, 0}));
    EXPECT_EQ(GlobalService::Instance().boxEventInGame, 1);
    const int diamonds = PlayerDataService::Instance().GetRuby();
    for (const BonusType type : {BonusType::Diamond, BonusType::Life}) {
        box->bonusType = type;
        Logic().ProcessBonusTile(*box);
        EXPECT_EQ(PlayerDataService::Instance().GetRuby(), diamonds + 1);
    }
    EXPECT_EQ(Logic().CurrentState(), GameState::Playing);
    EXPECT_TRUE(Until([&] { return !box; }));  // it goes with its tile
}

TEST_F(OlderScene, AThemeWithTilesOfItsOwnLeavesTheChoice) {
    OpenOlder("BLUESKY");
    EXPECT_TRUE(Logic().infoTile->chooseTiles->Active());
    auto& choice = The<ChooseTiles>();
    const auto picture = [] { return Field().ActiveNotes().front()->sprite->sprite; };
    const engine::Ref<engine::Sprite> own = picture();
    choice.toogleCurrent->Set(true);
    ASSERT_TRUE(Until([&] { return picture() != own; }, 2));
    EXPECT_EQ(Field().ActiveNotes().size(), 10);
    choice.toogleThems->Set(true);
    EXPECT_TRUE(Until([&] { return picture() == own; }, 2));
    TapStart();
    TapNext();
    EXPECT_EQ(TheCounter().score, 5);
}

TEST_F(OlderScene, TheSongIsSoughtWhereItIsNotYetAndFadesUntilTheNextTile) {
    OpenOlder();
    const NoctaviaNativeAudio& player = NoctaviaNativeAudio::Instance();
    const NoteList& notes = NoctaviaGameplayData::Instance().notesData;
    NoctaviaSoundControlSyncOp3& audio = *Field().audio1;
    const auto playAt = [&](float time) {
        audio.PlaySound(*notes[0], time, 0.5f, 1, 1);
        Frames(2);
        return player.GetCurrentTimeInClip();
    };
    EXPECT_NEAR(playAt(1), 1, 0.1);
    audio.ProcessUpdate(0.45f);
    EXPECT_NEAR(playAt(1.4f), 1, 0.2);  // the stretch before is all but over: it goes on
    EXPECT_NEAR(playAt(1.4f), 1.4, 0.1);

    const int& counted = NoctaviaGameplayData::Instance().inGamePointPress;
    Field().Start(Field().WaitForPressSilentTiles({notes.begin(), notes.begin() + 5}));
    Frames();
    EXPECT_EQ(counted, 3);  // half a second apart
    Frames(24);
    EXPECT_EQ(counted, 4);

    Field().FadeOutSound();
    Frames(240);
    EXPECT_LT(player.GetCurrentVolume(), 0.6f);
    EXPECT_GT(player.GetCurrentVolume(), 0);
    playAt(1);
    Frames(30);
    EXPECT_EQ(player.GetCurrentVolume(), 1);
}

TEST_F(OlderScene, FriendsAreMarkedOnTilesAndPassedInTheBanner) {
    ConfigManager::Instance().GameConfigs().defaultAbFriendInGame = 1;
    LevelRankingService& ranking = LevelRankingService::Instance();
    ranking.LoadPlayerMe();
    ranking.infoAllSong.DicSong[song->GetCorrectSongId()].listPlayer = {
        {"d", "Dan", 300, 300}, {"c", "Too near", 151, 151}, {"b", "Bea", 150, 150}, {"a", "Too low", 20, 20}};
    OpenOlder();
    ProgessFriendPoint& friends = *Field().friendPoint;
    const ProgressScoreInGame& banner = *friends.progressScore;
    EXPECT_EQ(banner.lbName->text + banner.lbScore->text, "Bea150");
    NoteBase& tile = *Field().ActiveNotes().front();
    const auto isMarkedAt = [&](int score, int tilesLater) {
        TheCounter().score = score;
        tile.globalIndex += tilesLater;
        tile.addAvatar->Owner().SetActive(false);
        friends.GetFriendToShow(tile);
        return tile.addAvatar->Owner().OwnActive();
    };
    EXPECT_FALSE(isMarkedAt(139, 0));
    EXPECT_TRUE(isMarkedAt(140, 0));
    EXPECT_FALSE(isMarkedAt(141, 4));
    EXPECT_TRUE(isMarkedAt(290, 1));
    Logic().IncreaseAndShowScore(0, 1);
    EXPECT_EQ(banner.lbName->text, "Dan");
}

TEST_F(OlderScene, WhoOnlyListensGetsNoPointsAndLeavesWithTheBackKey) {
    OpenOlder();
    Field().PlayAutoGame();
    ASSERT_TRUE(Until([] { return NoctaviaGameplayData::Instance().Star() == 3; }, 20));
    EXPECT_EQ(Logic().CurrentState(), GameState::AutoPlay);
    EXPECT_EQ(TheCounter().score, 0);
    The<OlderPlayController>().OnKeyBack();
    EXPECT_TRUE(Until([] { return IsAt(Scenes::MergeSceneUI_3) && !Field().Active(); }));
}

TEST_F(OlderScene, TheEarlierVariantCanBeginTheSongByItselfAndHearHowHighATapIs) {
    ConfigManager::Instance().GameConfigs().useBackupGamePlay = true;
    ConfigManager::Instance().GameConfigs().listABSmooth = {0, 0, 100, 0};
    ConfigManager::Instance().GameConfigsFrb().IS_HEAT_MAP = true;
    const NoctaviaNativeAudio& player = NoctaviaNativeAudio::Instance();
    OpenOlder();
    TapStart();
    const engine::Ref<NoteBase> first = Next();
    ASSERT_TRUE(Until([&] { return first->Owner().LocalPosition().y < Field().GetPerfectLocation().y + 700; }, 5));
    TouchAt(first->Owner().ToWorld({136, 240, 0}));
    EXPECT_TRUE(first->isFinish);
    EXPECT_FALSE(player.IsPlay());
    ASSERT_TRUE(Until([&] { return player.IsPlay(); }, 5));
    EXPECT_NEAR(first->Owner().LocalPosition().y, Field().GetPerfectLocation().y - 24, 60);
    Frames(2);
    EXPECT_NEAR(player.GetCurrentTimeInClip(), first->data->timeAppear, 0.1);
    EXPECT_EQ(player.GetCurrentVolume(), 1);
    TouchAt(Next()->Owner().ToWorld({136, 240, 0}));  // far up
    EXPECT_LT(player.GetCurrentVolume(), 0.9f);
    EXPECT_EQ(CountOf("7007_HIT_SCREEN_TRACK_0: "), 2);
}

TEST_F(OlderScene, TheEarlierVariantHasItsOwnPricesPointsAndLanes) {
    ConfigManager::Instance().GameConfigs().useBackupGamePlay = true;
    OpenOlder();
    EXPECT_EQ(Field().ActiveNotes().size(), 6);
    for (const int price : {5, 25, 125}) {
        EXPECT_EQ(Logic().GetPriceForContinuePlaying(), price);
        ++Logic().numContinue;
    }
    Logic().IncreaseAndShowScore(NoteBase::kGood, 1);
    EXPECT_EQ(TheCounter().score, 2);
    GameConst::OfRun().isPlayAuto = true;
    TapStart();
    EXPECT_TRUE(Until([] { return NoctaviaGameplayData::Instance().Star() == 4; }, 20));
}

// Offsets of taps one after the other, and those that move the coming tiles.
TEST_F(OlderScene, TilesMoveToMeetAFingerThatKeepsTappingBeside) {
    const struct {
        std::vector<float> offsets;
        std::vector<std::size_t> corrected;
    } runs[] = {
        {{120, 120, 120, 120, 120, 120}, {5}},
        {{320, 320, 320}, {0, 2}},
        {{-320}, {0}},
        {{120, 120, 120, 120, 80, 120, 120, 120}, {}},          // a good one, and it begins anew
        {{120, 120, -120, 120, 120, 120, 120, 120, 120}, {8}},  // so does one to the other side
        {{-160, -160, -160, -160}, {3}},
    };
    for (const auto& [offsets, corrected] : runs) {
        TapOffsets taps;
        std::vector<std::size_t> found;
        for (std::size_t i = 0; i < offsets.size(); ++i) {
            if (taps.Corrects(offsets[i])) found.push_back(i);
        }
        EXPECT_EQ(found, corrected) << "run " << &corrected - &runs[0].corrected;
    }

    OpenOlder();
    TapStart();
    const auto tapAt = [](int order, float y) {
        NoteData note;
        note.noteOrder = order;
        Field().IncreasePressSuccessSync(note, Field().lineRoot->ToWorld({0, y, 0}));
    };
    for (const float offset : {350.0f, -350.0f}) {
        Logic().PrepareNewGame();
        const auto heights = [] {
            std::map<int, float> all;
            for (const auto& note : Field().ActiveNotes()) all[note->tileIndex] = note->Owner().LocalPosition().y;
            return all;
        };
        const auto before = heights();
        tapAt(0, 0);
        tapAt(1, offset);
        EXPECT_EQ(Field().distanTouchFalse, offset);
        int moved = 0;
        for (const auto& [index, y] : heights()) {
            if (!before.contains(index)) continue;
            const bool isComing = before.at(index) >= Field().GetTopPositionY();
            EXPECT_EQ(y - before.at(index), isComing ? offset : 0) << index;
            moved += isComing;
        }
        EXPECT_GT(moved, 5);
        EXPECT_EQ(Field().ActiveNotes().size(), 10);
    }

    Logic().PrepareNewGame();
    Logic().ResetNumtileGeneratedFlowCoffLoop();  // the turn begins anew
    Logic().SpawnTiles();
    EXPECT_EQ(std::ranges::count_if(Field().ActiveNotes(), [](const auto& note) { return note->tileIndex == 0; }), 2);
}
