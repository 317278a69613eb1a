// The small pieces of the play screen.
#include <stdexcept>

#include "Fingers.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Label.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/judging/ShieldActivation.h"
#include "game/gameplay/judging/pieces/NoteCollectionInfoController.h"
#include "game/gameplay/judging/pieces/SkipTileEffect.h"
#include "game/gameplay/judging/pieces/SongTitleManager.h"
#include "game/gameplay/judging/pieces/TestPerformance.h"
#include "game/gameplay/judging/pieces/UIEventForwarder.h"
#include "game/gameplay/judging/score/BonusTileManager.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/tiles/special/TileBonus.h"
#include "game/ui/views/SV_Root.h"

using namespace game;

namespace {

struct Pieces : Fingers {
    static engine::Entity& Make(const char* name) {
        const auto made = engine::TheAssets().Load<engine::Template>(std::string("templates/play/") + name);
        return engine::Copy(made->Root());
    }
};

}  // namespace

TEST_F(Pieces, BoxesStandBesideChosenTiles) {
    ConfigManager::Instance().GameConfigsFrb().isActiveBoxEvent = true;
    StarCrownManager::Instance().pointToNextStar = {0, 0, 0, 6, 7, 8, 0};  // the sixth tile, and the next two
    Core().isAutoPlay = true;
    NoteList notes = Beats(12, 0.5f);
    notes[2]->dataDic["moodChangeCode"] = 4;  // from here on tiles burn
    Begin(notes);
    const auto& boxes = engine::TheWorld().FindAny<BonusTileManager>()->tileBonus;
    ASSERT_EQ(boxes.size(), 3u);
    WaitFor(2.4);
    const engine::Ref<TileBonus> box = boxes[0];
    ASSERT_TRUE(box->isSetup);
    EXPECT_EQ(box->tileFocus->globalIndex, 5);
    EXPECT_NEAR(box->Owner().Position().y, box->tileFocus->Position().y, 0.01f);
    EXPECT_NE(box->Owner().Position().x, box->tileFocus->Position().x);
    Tap(OnScreen(box->Owner().Position() + engine::Vec3(0, 2, 0)));
    EXPECT_EQ(TheCounter().bonusTileHit, 1);
    EXPECT_FALSE(box->isSetup);
    Play(2);
    EXPECT_EQ(lost, 0);
}

TEST_F(Pieces, SkippingRacesOverPlainTiles) {
    Prepare(Beats(4, 1), 10);
    Make("SkipTileEffect");
    int done = 0;
    SkipTileEffect::Instance()->OnCompleted += [&] { ++done; };
    Core().PlaySkipEffect();
    Play(10);
    const auto shown = [] {
        return std::ranges::count_if(SkipTileEffect::Instance()->tilesParent->Children(),
                                     [](const engine::Entity* tile) { return tile->Active(); });
    };
    EXPECT_GE(shown(), 2);
    EXPECT_EQ(done, 0);
    Play(20.5);
    EXPECT_EQ(shown(), 0);
    EXPECT_EQ(done, 1);
}

TEST_F(Pieces, PanelsPassFingersOnToTheField) {
    Begin(Beats(2, 1));
    WaitFor(0);
    auto& panel = engine::Create("Panel").Add<UIEventForwarder>();
    engine::PointerEvent event;
    event.press.screen = event.current.screen = OnLine(0);
    panel.OnPointerDown(event);
    EXPECT_TRUE(Core().activeTiles[0]->isHit);
    panel.OnPointerUp(event);
    EXPECT_EQ(hits.size(), 1u);
    WaitFor(1);
    event.current.screen = OnLine(1);
    panel.PassEventToWorld(event);
    EXPECT_EQ(hits.size(), 2u);
    EXPECT_EQ(lost, 0);
}

TEST_F(Pieces, CollectedNotesAreCountedUp) {
    engine::Entity& object = Make("NoteCollectionInfo");
    auto& info = *object.Get<NoteCollectionInfoController>();
    info.SetData(0, true);
    EXPECT_EQ(object.Children().size(), 1u);
    info.SetData(7, false);
    ASSERT_EQ(object.Children().size(), 2u);
    const auto& number = *object.Children()[1]->Find("Number")->Get<engine::Label>();
    Play(0.6);
    EXPECT_NEAR(std::stoi(number.text), 4, 1);
    Play(0.6);
    EXPECT_EQ(number.text, "7");
}

TEST_F(Pieces, TheSongIsPresentedWithThePlayersBest) {
    song->id = 12;
    song->songName = "Clair de Lune";
    song->singerName = "Original by Claude Debussy";
    GlobalService::Instance().SetCurrentSongPlay(song);
    PlayerDataService& player = PlayerDataService::Instance();
    player.GetPlayerData().UpdateSongDataScore(12, 0, 2, 1200, false, "");
    engine::Entity& object = Make("SongTitle");
    object.Get<SongTitleManager>()->ApplySongTitle();
    const auto text = [&](const char* path) { return object.Find(path)->Get<engine::Label>()->text; };
    EXPECT_EQ(text("Normal/Panel/Title"), "Clair de Lune");
    EXPECT_EQ(text("Normal/Panel/Artist"), "Original by Claude Debussy");
    EXPECT_NE(text("Normal/Panel/Best").find("1,200"), std::string::npos);
    EXPECT_EQ(player.GetSongData(song.get())->scoreMult, 1200) << "as before there was a multiplier";
    EXPECT_TRUE(object.Find("Normal/Panel/Awards/Star3")->OwnActive());
    EXPECT_FALSE(object.Find("Normal/Panel/Awards/Crown1")->OwnActive());

    GlobalService::Instance().playmode = GAME_PLAY_MODE::CHALLENGE_SKILLED;
    engine::ThePreferences().SetText("CHALLENGE_MYSCORE", R"({"beginner":1,"skilled":25,"master":3})");
    object.Get<SongTitleManager>()->ApplySongTitle();
    EXPECT_EQ(text("Challenge/Own"), "Your best: 25");
    EXPECT_EQ(text("Challenge/World"), "World's best: 0");
    Begin(Beats(2, 1));
    EXPECT_FALSE(object.Active());
}

TEST_F(Pieces, AskBeforeAShieldedPlayIsLeft) {
    auto& shield = engine::Create("Shield").Add<ShieldActivation>();
    Begin(Beats(40, 0.5f));
    Core().isAutoPlay = true;
    const SV_Root& views = SV_Root::Instance();
    for (int i = 0; i < 2; ++i) {
        Play(1);
        shield.QuitGameplay();
        shield.QuitGameplay();  // is asked already
        EXPECT_FALSE(Core().isPlaying);
        ASSERT_TRUE(Until([&] { return bool(views.top); })) << i;  // its file is read beside the frames
        Play(0.5);
        SV_Root::Instance().Close();  // without an answer
        Play(1);
        EXPECT_TRUE(Core().isPlaying) << i;
    }
}

TEST_F(Pieces, LoadIsChosenInWholeNumbers) {
    auto& load = engine::Create("Load").Add<TestPerformance>();
    load.OnChangeCount("12");
    EXPECT_THROW(load.OnChangeCount("many"), std::invalid_argument);
    EXPECT_EQ(load.count, 12);
    Frames();
}
