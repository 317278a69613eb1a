// How a play is set up, and the ways out of it.
#include "PlayScene.h"
#include "game/assets/downloads/PreDownloadSongManager.h"
#include "game/config/ConfigManager.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/gameplay/tiles/TileGlossController.h"
#include "game/kit/bus/MessageBus.h"
#include "game/legacy/InGameUIControllerSyncOp3.h"
#include "game/player/inventory/ItemInventory.h"
#include "game/session/loading/LevelLoader2.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/session/start/UIBoost.h"
#include "game/themes/TileSet.h"
#include "game/themes/backgrounds/SliceAnim.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/tiles/NoctaviaGameplayData.h"
#include "game/tiles/choice/TileSetItem.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"

using namespace game;

namespace {

// Counts in draws how often ActiveBonusBoxEvent is called. TheOlderPlayFindsItsStarsAndItsSpeed
// puts one into the world before ResetNewGame and expects exactly one call from it.
class CountedBoxes : public InGameUIControllerSyncOp3 {
public:
    void ActiveBonusBoxEvent() override { ++draws; }
    int draws = 0;
    DESCRIBED(CountedBoxes)
};

// Asks whether the graphic below SceneCover is enabled, not whether the entity is active. Both
// lookups are used at once, so the cover and its graphic must exist when this is called.
bool IsCovered() { return engine::TheWorld().Find("SceneCover")->GetBelow<engine::Graphic>()->Enabled(); }

}  // namespace

// With no network the themes still become ready, as DEFAULT, while the play is not ready and
// offers a retry. The retry after the change to Wifi must then bring it to 100 percent.
TEST_F(PlayScene, AThemeBeforeTheSongWaitsAndIsWeighed) {
    engine::TheDevice().network = engine::Network::None;
    float percent = 0;
    // The handler writes into the local percent, so the checks below read the latest figure that
    // was announced.
    GamePlaySceneController::OnLoadingInfoUpdated() += [&](float now, const std::string&, bool) { percent = now; };
    Open();
    ASSERT_TRUE(Until([] { return The<CosmeticController>().IsThemesReady() && CanRetry(); }));
    EXPECT_FALSE(Ready());
    EXPECT_EQ(GlobalService::Instance().actionPhaseThemes, "DEFAULT");
    EXPECT_EQ(ThemeShop::themeSelected(), "DEFAULT");

    // With the theme at 25 and the song at 50 percent, the total of 35 lies between the two, so
    // both have a share in it.
    The<CosmeticController>().themeProgress = 0.25f;
    The<LevelLoader2>().OnDownloadSongProgress(0.5f);
    EXPECT_FLOAT_EQ(percent, 35);
    Do("abtest", {"AB_THEME_TILES_SELECTION", "0"});
    engine::TheDevice().network = engine::Network::Wifi;
    // The song reports the same 0.5 again. What the test changed in between is the flag and the
    // network, and the total must now be 52.5, which is more than the song's own 50.
    The<LevelLoader2>().OnDownloadSongProgress(0.5f);
    EXPECT_FLOAT_EQ(percent, 52.5f);

    Retry();
    EXPECT_TRUE(Until(&Ready));
    EXPECT_FLOAT_EQ(percent, 100);
}

// The song succeeds first and the theme then fails. The play must wait for the theme and offer a
// retry, and that retry must fetch the theme's part alone.
TEST_F(PlayScene, ASongBeforeTheThemeWaitsAndIsNotLoadedAgainForIt) {
    GlobalService::Instance().SetSongToPlay(song, "", GAME_PLAY_MODE::NORMAL, "test");
    SceneManager::OpenScene(Scenes::GamePlay);
    ASSERT_TRUE(Until(&Controller));
    CosmeticController& cosmetics = The<CosmeticController>();
    cosmetics._loadCosmetic = true;  // so it is not ready before a background is loaded
    // The success must stand in the journal before the theme's error is raised, or the test would
    // cover the other order, which the test before this one has.
    ASSERT_TRUE(Until([] { return CountOf("result=success") > 0; }));
    Frames(10);
    cosmetics._loadCosmetic = false;
    cosmetics.OnError("");
    EXPECT_FALSE(Ready());
    EXPECT_TRUE(CanRetry());
    EXPECT_EQ(Message(), "Unknown error!");
    Retry();
    EXPECT_TRUE(Until(&Ready));
    // The count runs over the whole test. A retry that loaded the song again would make it 2.
    EXPECT_EQ(CountOf("get_midi_start"), 1);
}

// A song marked DOWNLOADING belongs to the predownload, so the play waits for its news and starts
// no request of its own. Thirty frames pass without get_midi_start before the news is given.
TEST_F(PlayScene, ASongOnItsWayIsNotFetchedASecondTime) {
    Do("abtest", {"AB_PREDOWNLOAD_SONG", "0"});
    PreDownloadSongManager::Instance().UpdateSongState(*song, PreDownloadState::DOWNLOADING);
    Open();
    Frames(30);
    EXPECT_EQ(CountOf("get_midi_start"), 0);
    // The news carries the id of the song being opened. It is what releases the waiting play,
    // which then has to become ready within the limit of 10.
    const PreDownloadNews news{song->GetCorrectSongId(), PreDownloadState::DONE};
    MessageBus::Announce({MessageBusType::DonePredownloadSong, news});
    EXPECT_TRUE(Until(&Ready, 10));
}

TEST_F(PlayScene, APlayTakesSeveralFingersAndMenusTakeOne) {
    // Set to false first, so that the true after Open can only come from opening the play.
    engine::TheInput().multiTouchEnabled = false;
    Open();
    EXPECT_TRUE(engine::TheInput().multiTouchEnabled);
    // Switching off the controller's entity is enough to give the menus their single touch back.
    // No change of scene is needed for it.
    The<GamePlaySceneController>().Owner().SetActive(false);
    EXPECT_FALSE(engine::TheInput().multiTouchEnabled);
}

// Once a play is ready, late answers from the loaders must neither time its notes again nor
// announce it again, nor count as a failed load.
TEST_F(PlayScene, AStaleLoadChangesNothing) {
    // The song is cut to the part from 1 to 7, so the duration checked below is 7 - 1 = 6.
    song->startTime = 1;
    song->endTime = 7;
    Prepare();
    // The elements are pointers, so the value read through notes[1] after the late calls shows
    // whether the note itself was changed. The copy in second is what it is compared with.
    const NoteList notes = Core().noteDatas();
    const float second = notes[1]->timeAppearScaleApplied;
    EXPECT_NEAR(second, 0.5f, 0.01f);
    EXPECT_FLOAT_EQ(Controller()->GetCurrentAudioDuration(), 6);
    // Three late events follow: a parsed song, a download error and a finished theme. Had the
    // first been accepted, the appearance time of about 0.5 could be worked out anew from values
    // that were already adjusted.
    The<LevelLoader2>().OnSongParsed(notes, song, nullptr);
    The<LevelLoader2>().OnDownloadSongError("too late");
    The<CosmeticController>().OnFinish();
    EXPECT_EQ(notes[1]->timeAppearScaleApplied, second);
    EXPECT_EQ(CountOf("GameplayReadySignal"), 1);
    EXPECT_EQ(CountOf("result=fail"), 0);
}

TEST_F(PlayScene, TheRecordIsReadiedAndItsPanelTakesBoostsOnce) {
    Do("feature", {"GameplayStartingScreen", "{'config': {'Type': 'Old'}}"});
    PlayerDataModel& profile = PlayerDataService::Instance().GetPlayerData();
    profile.UpdateSongDataScore(song->id, 1, 3, 1200, false, "");
    // Zeroed so that the 1200 after Prepare proves that the setup fills scoreMult from the stored
    // score, and does not merely find it there.
    PlayerDataService::Instance().GetSongData(song.get())->scoreMult = 0;
    // The numbers are chosen for the checks at the end. Two shields less the selected one leave 1,
    // the multiplier is not selected and stays 1, and no checkpoint is given. Of the timed items,
    // 10 falls to about 9, while 0.5 runs out and must stop at 0 instead of going below it.
    profile.Inventory() = {.boostShield = 2, .boostMultiplier = 1, .infShield = 10, .infMultiplier = 0.5f};
    Prepare();
    EXPECT_EQ(PlayerDataService::Instance().GetSongData(song.get())->scoreMult, 1200);
    EXPECT_EQ(GlobalService::Instance().lastHighscore, 1200);
    EXPECT_FALSE(Sees("StartingScreen"));

    UIBoost& panel = The<UIBoost>();
    // Only the end of the text is compared, which leaves the label's wording open. The score must
    // have its thousands separated and stand inside the colour tag.
    EXPECT_TRUE(panel.textHighscore->text.ends_with(": <color=#ffff00>1,200</color>"));
    // One crown is shown as reached, and the second place shows its gray crown instead.
    EXPECT_TRUE(panel.crowns[0]->OwnActive() && !panel.crowns[1]->OwnActive() &&
                panel.grayCrowns->Children()[1]->OwnActive());
    EXPECT_FALSE(panel.stars[0]->OwnActive() || panel.grayStars->OwnActive());

    // A checkpoint is selected though none is owned. Its count must stay at 0 and not become -1.
    panel.isShieldSelected = panel.isCheckpointSelected = true;
    StartByItself();
    Frames(60);
    // Continue comes after the start has already taken the boosts. If it took them again, the
    // shields would end at 0 instead of 1.
    Core().Continue();
    const ItemInventory& owned = profile.Inventory();
    EXPECT_EQ(std::tuple(owned.boostShield, owned.boostCheckpoint, owned.boostMultiplier), std::tuple(1, 0, 1));
    EXPECT_NEAR(owned.infShield, 9, 0.05);
    EXPECT_EQ(owned.infMultiplier, 0);
}

TEST_F(PlayScene, ChosenTilesAreTheOnesThatFall) {
    Do("abtest", {"AB_THEME_TILES_SELECTION", "0"});
    Prepare();
    // Held as a Ref because choosing a theme replaces the start tile, and the old one is still
    // asked about afterwards.
    const engine::Ref<TileStart> first = Controller()->startTile;
    Press("ChooseCat");
    Press("ChooseGloss");
    // The same theme is pressed twice on purpose. Three presses must give only two theme_selection
    // lines, as the last one changes nothing.
    Press("ChooseGloss");
    EXPECT_EQ(CountOf("theme_selection name="), 2);
    EXPECT_FALSE(first->Active());
    // Each choice brings its own start tile, so the one it replaces has to be gone from the world.
    // A leftover would be a second way to start.
    EXPECT_EQ(engine::TheWorld().FindAll<TileStart>(), std::vector{Controller()->startTile.Get()});
    // Autoplay is switched on before the click that starts the play, so the tiles are hit without
    // taps from the test.
    Core().isAutoPlay = true;
    Controller()->startTile->OnPointerClick({});
    EXPECT_EQ(CountOf("theme_start name=gloss"), 1);
    EXPECT_FALSE(Sees("ThemeSelection"));
    // One perfect hit shows that tiles are falling, so that there is a front tile to look at. Its
    // gloss controller proves that the chosen theme reached the falling tiles and not just the
    // start tile.
    ASSERT_TRUE(Until([] { return TheCounter().perfect == 1; }));
    EXPECT_TRUE(Core().activeTiles.front()->Owner().Get<TileGlossController>());
    EXPECT_TRUE(Until([] { return TheCounter().perfect == kBeats; }));
}

TEST_F(PlayScene, InTheSecondLayoutAFreeThemeGetsThePlainLabel) {
    Do("abtest", {"AB_THEME_SELECTION", "0"});
    Do("abtest", {"AB_THEME_SELECTION_V2", "0"});
    Prepare();
    using enum TypeSelectionThemeV2Data;
    // The two themes differ here in their type. REWARDED must leave the label in state 1, and
    // DEFAULT must bring it to 0.
    for (const auto& [name, type] : {std::pair{"ChooseCat", REWARDED}, {"ChooseGloss", DEFAULT}}) {
        TileSet& tiles = *engine::TheWorld().Find(name)->Get<TileSetItem>()->GetTileSet();
        tiles.selectionThemeV2Data.type = type;
        auto& label = engine::Create("Label").Add<VisualState>();
        label.Create2State();
        // Starting from 1 makes the change to 0 visible for the free theme. The label must be in
        // tileStart before the press, since the press is what sets its state.
        label.SetState(1);
        tiles.tileStart->stateTypeSelectionTheme = label;
        Press(name);
        EXPECT_EQ(label.State(), type == DEFAULT ? 0 : 1) << name;
    }
}

TEST_F(PlayScene, AThemeThatIsLoadedLaterKeepsThePlayStartable) {
    // Runs with both values of useTapToStartTile, since the reload takes its start tile from the
    // shop in one case and not in the other.
    for (const bool shopsTile : {false, true}) {
        Do("config", {std::string("{'themeShopConfig': {'useTapToStartTile': ") + (shopsTile ? "true}}" : "false}}")});
        Prepare();
        // Reloading after Prepare plays the part of a theme that arrives late, when a start tile
        // is already there. Exactly one must remain, and it must still start the play.
        Core().ReloadTileSet();
        EXPECT_EQ(Controller()->startTile == The<ThemeShop>().startTile, shopsTile);
        ASSERT_EQ(engine::TheWorld().FindAll<TileStart>().size(), 1u);
        Controller()->startTile->OnPointerClick({});
        EXPECT_TRUE(Core().isPlaying);
        EXPECT_FALSE(Sees("ThemeShop"));
    }
}

TEST_F(PlayScene, StarsAndFeverMoveASlicedBackground) {
    Prepare();
    // Without moods in the list, the stars decide the phase of the background. The end of the test
    // puts a mood back to show the opposite.
    GlobalService::Instance().moodMapListNew.clear();
    The<CosmeticController>().ApplyTheme(nullptr, "DEFAULT", true);
    const SliceAnim& slices = The<SliceAnim>();
    EXPECT_TRUE(slices.Initialized());
    std::string phases;
    // Stars 1 to 6 give the phases 1, 2, 3, 3, 3 and 4, so the fourth and fifth star leave the
    // background as it was.
    for (int star = 1; star <= 6; ++star) {
        StarCrownManager::onStarChange()(star, true);
        phases += std::to_string(slices.CurrentPhase());
    }
    EXPECT_EQ(phases, "123334");
    Frames(2);
    for (const engine::Color color : {engine::Color{1, 0.8f, 0.4f, 1}, engine::Color{}}) {
        // The group is first put into the opposite of the expected state. With a colour it starts
        // hidden and fever must show it, and without one it starts shown and the end of fever must
        // hide it.
        slices.groupSlice->SetActive(color == engine::Color{});
        slices.Owner().Get<SliceAnim>()->RunBgFeverMode(color != engine::Color{});
        Frames(90);
        EXPECT_EQ(slices.groupSlice->Active(), color != engine::Color{});
    }
    GlobalService::Instance().moodMapListNew.emplace_back();  // a song with moods of its own
    // Without moods, star 1 would give phase 1. The phase stays at the 4 left by star 6, because
    // the song's moods now have the say.
    StarCrownManager::onStarChange()(1, true);
    EXPECT_EQ(slices.CurrentPhase(), 4);
}

TEST_F(PlayScene, ThePerfectAreaIsOfferedOnceAfterSomeSongs) {
    Do("abtest", {"AB_PERFECT_LINE_OPTIMIZATION2", "0", R"({"numSongsToOnboardingAP": 2})"});
    // The counts add up over the whole test. With numSongsToOnboardingAP at 2, the first play
    // shows nothing, the second shows the popup, and the third must not show it again, so the
    // count stays 1.
    for (const int shown : {0, 1, 1}) {
        Prepare();
        EXPECT_EQ(CountOf("perfect_zone_popup_shown"), shown);
        Frames(90);
        // The popup is there in only some of the rounds. Back closes it when there is one, so that
        // the tap below can reach the start tile.
        if (SV_Root::Instance().HavePopup()) Back();
        Frames(30);
        Tap(Controller()->startTile->sprite->Owner());
        EXPECT_TRUE(Core().isPlaying);
    }
}

// Without the shield flag, the first Back pauses and the second only lifts the pause, and the play
// goes on when the lowest tile is hit. With the flag, the second Back resumes it at once.
TEST_F(PlayScene, TheBackKeyStopsAPlayAndAsksWhereThatHasShields) {
    Prepare();
    StartByItself();
    Back();
    EXPECT_TRUE(Core().IsPausedByInterupt());
    Frames(60);
    Back();
    EXPECT_FALSE(Core().isPlaying || Core().IsPausedByInterupt()) << "the next tile waits on the line";
    // The lowest tile is hit at the height of the perfect line, standing in for the player's tap
    // on the waiting tile.
    GamePlayLoseLogic::Instance().GetLowestTile()->Hit(Core().perfectLine->Position());
    EXPECT_TRUE(Core().isPlaying);

    Do("abtest", {"AB_GAMEPLAY_SHIELD_V2", "0"});
    Prepare();
    Core().isAutoPlay = true;
    Controller()->startTile->OnPointerClick({});
    Back();
    EXPECT_FALSE(Core().isPlaying);
    Back();
    EXPECT_TRUE(Core().isPlaying);

    // The back key, pressed while the question for another round is open, must not ask again.
    ASSERT_TRUE(Until([] { return Controller()->IsEndLessPopupShowing; }));
    Back();
    Back();
    EXPECT_EQ(CountOf("song_endless_mode_impression"), 1);

    // A question that is left unanswered goes with the play.
    Back();
    // The question is recognised by an SVView in the world, so this turns false only when no such
    // view is left.
    const auto isAsking = [] { return engine::TheWorld().FindAny<SVView>() != nullptr; };
    EXPECT_TRUE(isAsking());
    // Nobody answers, so the play must reach the result screen by itself and take the view with it
    // shortly after.
    ASSERT_TRUE(Until([] { return IsAt(Scenes::ResultUI); }));
    EXPECT_TRUE(Until([&] { return !isAsking(); }, 1));
}

TEST_F(PlayScene, EndsOnceAndWhereThePlayerBelongs) {
    Do("feature", {"SongResult", "{'config': {'ResultCardLocation': 'Home'}}"});
    Prepare();
    MessageBus::Announce({MessageBusType::EndGame, {}});
    // The second announcement comes before the first has been followed by any frames of the test.
    // Only the first may count, so the journal has no_reason once and a single result.
    MessageBus::Announce({MessageBusType::EndGame, "user_quit"});
    ASSERT_TRUE(ComesTo(Scenes::MergeSceneUI_3));
    EXPECT_EQ(ConfigManager::Instance().CurrentSceneType(), MergeSceneType::HOME);
    EXPECT_EQ(CountOf("end_reason=no_reason"), 1);
    // The space at the end keeps longer event names that begin with song_result out of the count.
    EXPECT_EQ(CountOf("analytics song_result "), 1);
    Frames(30);
    EXPECT_FALSE(IsCovered());

    // A forced tutorial also ends at home, but it adds no song_result, so the count from the first
    // play stays 1. Its preference must go from 1 to 0, or the tutorial would be forced again.
    PlayerDataService::Instance().forceTutorial = true;
    engine::ThePreferences().SetInt("PREF_FORCE_TUTORIAL_STATE", 1);
    Prepare();
    Controller()->EndGame("end_tutorial");
    ASSERT_TRUE(ComesTo(Scenes::MergeSceneUI_3));
    EXPECT_EQ(engine::ThePreferences().Int("PREF_FORCE_TUTORIAL_STATE"), 0);
    EXPECT_EQ(CountOf("analytics song_result "), 1);
}

TEST_F(PlayScene, BegunAgainASongKeepsWhatWasReached) {
    Do("feature", {"SongResult", "{'config': {'ResultCardLocation': 'Home'}}"});
    Prepare();
    StartByItself();
    // A star has to be reached before the restart, or there would be nothing to keep. The second
    // GameplayReadySignal then shows that the new round is set up before the record is read.
    ASSERT_TRUE(Until([] { return TheCounter().star == 1; }));
    Controller()->Restart();
    EXPECT_TRUE(Until([] { return CountOf("GameplayReadySignal") == 2; }));
    EXPECT_EQ(PlayerDataService::Instance().GetSongData(song.get())->star, 1);
}

TEST_F(PlayScene, ALavaQuestWithoutItsLakeEndsAtHome) {
    std::filesystem::create_directories(server + "/templates/lavaquest");
    // The quest can be found but holds nothing beyond its name. The play must then go home and
    // lift the cover, and not remain on a covered screen.
    Serve("templates/lavaquest/LavaQuest.json", R"({"name": "Empty"})");
    // Makes the served folder a root for resources too, so that the file written above is found
    // there.
    engine::TheResources().AddRoot(server);
    mode = GAME_PLAY_MODE::LAVA_QUEST;
    Prepare();
    Controller()->EndGame("user_failed");
    ASSERT_TRUE(ComesTo(Scenes::MergeSceneUI_3));
    Frames(30);
    EXPECT_FALSE(IsCovered());
}

TEST_F(PlayScene, ALavaQuestEndsWithoutAQuestionAfterItsAdvertisement) {
    std::filesystem::create_directory(server + "/scenes");
    Serve("scenes/LavaQuest.json", R"({"name": "LavaQuest", "SSController": {}})");
    engine::TheResources().AddRoot(server);
    AllowInterstitials();
    GlobalService::Instance().SetSongToPlay(song, "", GAME_PLAY_MODE::LAVA_QUEST, "test");
    SceneManager::OpenScene(Scenes::GamePlay);
    ASSERT_TRUE(Until(&Ready));
    StartByItself();
    // The whole song is played out on its own here, hence the long limit of 40.
    ASSERT_TRUE(Until([] { return CountOf("scene    LavaQuest") > 0; }, 40));
    Frames(10);
    // The order matters: the win is told first, the advertisement closes next, and only then does
    // the quest's scene open.
    ExpectCourse(
        {"EventSongResultSignal", "user_complete_song_lava_quest", "interstitial Close", "scene    LavaQuest"});
    EXPECT_EQ(CountOf("EventSongResultSignal"), 1) << "won with the last tile, and told once";
    EXPECT_EQ(CountOf("scene    LavaQuest"), 1);
    EXPECT_EQ(CountOf("song_endless_mode"), 0);
    // A song played for the quest leaves no record in the player's data, even when it is won.
    EXPECT_FALSE(PlayerDataService::Instance().GetSongData(song.get()));
}

TEST_F(PlayScene, TheOlderPlayFindsItsStarsAndItsSpeed) {
    song->beginDistanceBySecond = 100;
    // Together with the distance above this gives the camera speed checked below: 100 * 2 = 200.
    song->gameSpeedBegin = 2;
    GlobalService::Instance().SetSongToPlay(song, "", GAME_PLAY_MODE::NORMAL, "test");
    NoctaviaGameplayData& play = NoctaviaGameplayData::Instance();
    // Eight notes, six of them with an event from 1 to 6. The later checks depend on event 6 being
    // on the last note.
    for (const int event : {0, 1, 2, 3, 0, 4, 5, 6}) {
        play.notesData.emplace_back(std::make_shared<NoteData>())->noteEvent = event;
    }
    const auto& boxes = engine::Create("Boxes").Add<CountedBoxes>();
    play.ResetNewGame();
    EXPECT_EQ(boxes.draws, 1);
    EXPECT_EQ(play.pointToNextStar, (std::array{0, 2, 5, 7, 9, 14, 21}));
    EXPECT_FLOAT_EQ(play.cameraSpeed, 200);
    // At the start the distance to the next star is the entry at 1 of pointToNextStar, which is 2.
    EXPECT_EQ(play.GetNumTileTillNextStar(), 2);
    // Star 9 lies beyond the last index, 6, so there is no next star and the answer is -1 instead
    // of a read past the array.
    play.SetStar(9);
    EXPECT_EQ(play.GetNumTileTillNextStar(), -1);
    // Removes the note with event 6. The entry for it must then be 0, which also shows that
    // ResetNewGame does not keep the 21 of the round before.
    play.notesData.pop_back();
    play.ResetNewGame();
    EXPECT_EQ(play.pointToNextStar[6], 0);
}
