// The rules of the sticker album: tables, fragments of a song, the draw, stars and full pages.
#include "../CannedServer.h"
#include "../player/PlayerRun.h"
#include "engine/base/text/Text.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/ArtistCollectionModel.h"
#include "game/liveops/album/pack/FragmentManager.h"
#include "game/liveops/album/tables/ArtistCollectionDataLoader.h"
#include "game/liveops/album/tables/ArtistStickerParser.h"
#include "game/player/currency/CurrencySignals.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"

using namespace game;

namespace {

using Artist = ArtistFragmentConfig;

// The id doubles as the artist's name, so it is copied twice, while the set can be moved. Tests
// that don't care about the odds leave every weight at 1.
Artist Row(std::string id, int fragments, std::string set, int weight = 1) {
    return {id, id, fragments, std::move(set), "", "", weight};
}

// A player with eight songs and a small album: page A needs two fragments of bach and one of
// petzold, page B three of mozart, and AB is the prize for both pages. The signals are declared
// before anything subscribes or the model gets the bus.
struct Album : PlayerRun {
    Album() {
        // A chosen first artist would steer the draws, so only the test about it sets one.
        config.FirstRollArtist = "";
        Configure();
        signals.DeclareSignal<SongUnlockSignal>();
        signals.DeclareSignal<ModifyCurrencySignal<CurrencyType>>();
        // Adds up the payments sent over the bus, so a prize paid twice shows as a wrong total.
        signals.Subscribe<ModifyCurrencySignal<CurrencyType>>(
            {[this](const ModifyCurrencySignal<CurrencyType>& pay) { coins += pay.Amount; }});
        songs = Catalogue(8);
        for (const SongPtr& song : songs) song->levelUnlock = static_cast<int>(UnlockKind::Video);
        Open();
    }
    // Tests that change config call this again, since the game reads the settings from the
    // singleton and not from the fixture.
    void Configure() const { Singleton::GameConfigManager().FeatureConfig().ArtistCollection.SetDefaultConfig(config); }
    // Also stands for a restart of the game: the model is new, so whatever it still knows must
    // come from what was saved. The bus and coins stay, and coins keeps counting across restarts.
    void Open() {
        model = std::make_unique<ArtistCollectionModel>();
        model->SetSignalBus(&signals);
        model->ProcessLoadedData({{"A", "Candlelight", "Coin-300"}, {"B", "Vienna", "Song-2"}, {"AB", "All", "Coin-5"}},
                                 {Row("bach", 2, "A"), Row("petzold", 1, "A"), Row("mozart", 3, "B")});
    }
    static NoteList Notes(int count, NoteDataType type = NoteDataType::Single) {
        NoteList notes;
        for (int i = 0; i < count; ++i) {
            notes.push_back(std::make_shared<NoteData>());
            notes.back()->type = type;
        }
        return notes;
    }
    // Gives the indexes of the notes that carry a fragment, in rising order. It deals the
    // fragments out anew on each call, so results of earlier calls don't add up. It can be const
    // because only the model behind the pointer changes.
    std::vector<int> FragmentsOf(const NoteList& notes) const {
        model->SetUpFragmentData(notes);
        std::vector<int> found;
        for (int i = 0; i < std::ssize(notes); ++i) {
            if (model->IsFragmentNote(notes[static_cast<std::size_t>(i)])) found.push_back(i);
        }
        return found;
    }

    // Writes each reward as id, amount and difficulty. An empty difficulty leaves a space before
    // the semicolon, as in "Coin 500 ;".
    static std::string Written(const std::vector<Item>& rewards) {
        std::string all;
        for (const Item& item : rewards)
            all += item.Id + " " + std::to_string(item.Amount()) + " " + item.Difficulty() + ";";
        return all;
    }

    ArtistCollectionConfig config;
    SignalBus signals;
    SongList songs;
    // Declared after signals, so it is destroyed first and never holds a pointer to a bus that is
    // gone.
    std::unique_ptr<ArtistCollectionModel> model;
    int coins = 0;
};

}  // namespace

TEST_F(Album, RewardsAreReadAsSheetsWriteThem) {
    const auto read = [](std::string_view text) { return Written(ItemConfigParser::ParseItemReward(text)); };
    EXPECT_EQ(read("Coin-500"), "Coin 500 ;");
    // A part that is no number is read as the difficulty, a missing amount counts as 1, and blank
    // entries between commas are dropped.
    EXPECT_EQ(read("Song-hard, ,Coin"), "Song 1 hard;Coin 1 ;");
    EXPECT_EQ(read("Song-amount:2|difficulty:easy, Coin"), "Song 2 easy;Coin 1 ;");
    EXPECT_EQ(read("  "), "");
}

TEST_F(Album, FragmentsLieBetweenAThirdAndTheLastFifth) {
    const std::vector<int> found = FragmentsOf(Notes(100));
    ASSERT_EQ(found.size(), 5u);
    EXPECT_GE(found.front(), 29);
    EXPECT_LE(found.back(), 79);

    // Two that can carry one in the window: the others follow after it.
    NoteList notes = Notes(100, NoteDataType::Slide);
    // Slides can't carry a fragment, so these four are the only candidates. 40 and 50 lie in the
    // window, 85 and 90 beyond 79, and with nothing else left the song gets four fragments instead
    // of five.
    for (const std::size_t i : {40u, 50u, 85u, 90u}) notes[i]->type = NoteDataType::Multi;
    EXPECT_EQ(FragmentsOf(notes), (std::vector{40, 50, 85, 90}));
    // A song too short for any window still gets its fragment on the only note.
    EXPECT_EQ(FragmentsOf(Notes(1)), std::vector{0});
    EXPECT_TRUE(FragmentsOf({}).empty());

    // After the swap the window runs from -3 to 1, far wider than the song.
    std::swap(config.SpawnIntervalStart = 1.0f, config.SpawnIntervalStop = -3.0f);
    config.NumberOfFragmentByDifficulty = std::make_shared<NumberOfFragmentByDifficulty>();
    // Zero must mean no fragments at all, both on the notes and in the number told for the song.
    config.NumberOfFragmentByDifficulty->Easy = 0;
    Configure();
    Choose(songs[0]);
    EXPECT_TRUE(FragmentsOf(Notes(100)).empty());
    EXPECT_EQ(model->GetFragmentOfSong(songs[0]), 0);
}

TEST_F(Album, TheSetOfASongIsThatOfTheCatalogue) {
    songs[1]->ArtistGroupID = "B";
    Choose(songs[1]->Clone());  // copies have no group
    // Only mozart is on page B. Ten draws make it unlikely that a pick from the wrong page goes
    // unnoticed.
    for (const Artist& drawn : model->GetRandomArtistConfigs(10)) EXPECT_EQ(drawn.ArtistId, "mozart");
    Choose(songs[2]);
    for (const Artist& drawn : model->GetRandomArtistConfigs(10)) EXPECT_EQ(drawn.CollectionSetId, "A");
}

TEST_F(Album, TheFirstPackHoldsTheChosenArtist) {
    // Written in capitals on purpose: the id in the table is "mozart" and must match regardless of
    // case.
    config.FirstRollArtist = "MOZART";
    Configure();
    Choose(songs[0]);
    EXPECT_EQ(model->GetRandomArtistConfigs(3).front().ArtistId, "mozart");
    model->AddOwnArtistFragment("mozart", 1);
    // The choice holds only while the player has no fragments. With one owned, the draw goes back
    // to page A, as for any song without a group.
    EXPECT_EQ(model->GetRandomArtistConfigs(3).front().CollectionSetId, "A");
}

TEST_F(Album, WeightsDecideWhoIsDrawn) {
    model->ProcessLoadedData({{"A", "", ""}},
                             {Row("bach", 2, "A", 0), Row("petzold", 1, "A", 10), Row("none", 0, "A", 9)});
    for (const Artist& drawn : model->GetFragmentsFromSet("A", 20)) EXPECT_EQ(drawn.ArtistId, "petzold");
    // With no positive weight at all the draw must still fill the pack instead of failing or
    // coming back short.
    model->ProcessLoadedData({{"A", "", ""}}, {Row("bach", 2, "A", -4), Row("petzold", 1, "A", 0)});
    EXPECT_EQ(model->GetFragmentsFromSet("A", 20).size(), 20u);
}

TEST_F(Album, FragmentsOfOneArtistAreCountedTogether) {
    const auto merged = FragmentManager::NormalizeArtistConfigList(
        {Row("a", 9, "A"), Row("b", 9, "A"), Row("a", 9, "A"), Row("c", 9, "A"), Row("a", 9, "A")});
    ASSERT_EQ(merged.size(), 3u);
    // The rows are counted and their own numbers ignored: "a" comes three times, which makes 3 and
    // not 27. The order is that of first appearance.
    EXPECT_EQ(merged[0].FragmentNumber, 3);
    EXPECT_EQ(merged[1].ArtistId, "b");
    EXPECT_EQ(merged[2].FragmentNumber, 1);
}

TEST_F(Album, AFullPagePaysOnceAlsoAfterARestart) {
    EXPECT_FALSE(model->TriggerCheckAndRewardForSet("A"));
    model->AddOwnArtistFragment("bach", 2);
    model->AddOwnArtistFragment("petzold", 1);
    EXPECT_TRUE(model->TriggerCheckAndRewardForSet("A"));
    EXPECT_FALSE(model->TriggerCheckAndRewardForSet("A"));
    EXPECT_EQ(coins, 300);
    Open();
    // The claim was saved, so a full page isn't paid again by the new model.
    EXPECT_FALSE(model->TriggerCheckAndRewardForSet("A"));

    // The album's id is made of its pages, in whatever order they are; without a row of that id there is no prize.
    model->AddOwnArtistFragment("mozart", 3);
    EXPECT_FALSE(model->TriggerCheckAndRewardForSet("BA"));
    EXPECT_TRUE(model->TriggerCheckAndRewardForSet("AB"));
    // Paying needs a row with that very id, but the claim is found under either order of the
    // pages.
    EXPECT_TRUE(model->IsCollectionSetRewardClaimed("BA"));
    EXPECT_EQ(coins, 305);
}

TEST_F(Album, WhoHasAllSongsIsPromisedTheirPriceAndGetsIt) {
    Singleton::GameConfigManager().FeatureConfig().CurrencyConfig.SetDefaultConfig(
        {.CoinConfig = {.SongCoinCost = 200}});
    model->ProcessLoadedData({{"B", "", "Song-2"}, {"A", "", "Song-1"}, {"AB", "", "Song-3, Coin-2000"}},
                             {Row("petzold", 1, "A"), Row("mozart", 3, "B")});
    EXPECT_EQ(Written(model->GetRewards("AB")), "Song 3 ;Coin 2000 ;");
    Do("own", {"1"});
    // One song is left to give, so two of the three promised become coins at 200 each: 2000 + 400
    // = 2400.
    EXPECT_EQ(Written(model->GetRewards("AB")), "Song 1 ;Coin 2400 ;");
    model->AddOwnArtistFragment("mozart", 3);
    model->AddOwnArtistFragment("petzold", 1);
    // The order matters: B gives away the last song and pays 200 for the second, so A, which
    // promises one song, has only its price of 200 left to give.
    for (const auto& [set, promised] : {std::pair("B", "Song 1 ;Coin 200 ;"), {"A", "Coin 200 ;"}}) {
        EXPECT_EQ(Written(model->GetRewards(set)), promised);
        EXPECT_TRUE(model->TriggerCheckAndRewardForSet(set));
    }
    EXPECT_EQ(coins, 400);
    EXPECT_TRUE(SongUtilities::IsOwnedByPlayer(*songs[0]));
    model->LoadClaimedCollectionRewards();
    // Claimed pages show what was handed out. Worked out afresh, B would now promise 400 coins, as
    // no song is left.
    EXPECT_EQ(Written(model->GetRewards("B")), "Song 1 ;Coin 200 ;") << "as it was paid";
    EXPECT_EQ(Written(model->GetRewards("A")), "Coin 200 ;");
    Do("feature", {"CurrencyConfig", "{'enabled': false}"});
    // AB is still unclaimed, so with coins switched off it shows the table's own rewards again.
    EXPECT_EQ(Written(model->GetRewards("AB")), "Song 3 ;Coin 2000 ;");
}

TEST_F(Album, PagesWithCoinsWaitWhileTheGameHasNone) {
    Do("feature", {"CurrencyConfig", "{'enabled': false}"});
    for (const auto& [artist, fragments] : {std::pair("bach", 2), {"petzold", 1}, {"mozart", 3}})
        model->AddOwnArtistFragment(artist, fragments);
    EXPECT_FALSE(model->TriggerCheckAndRewardForSet("A"));
    for (const SongPtr& song : songs) {
        // Leaves one song to win while page B promises two, so the second would have to be paid in
        // coins.
        if (song->id > 1) SongUtilities::UnlockSong(*song, UNLOCK_METHOD::REWARD_AD, "");
    }
    EXPECT_FALSE(model->TriggerCheckAndRewardForSet("B")) << "coins would stand in for a song";
    Do("feature", {"CurrencyConfig", "{'enabled': true}"});
    // Waiting costs the player nothing: both pages are still unclaimed and pay once coins are
    // back.
    EXPECT_TRUE(model->TriggerCheckAndRewardForSet("A"));
    EXPECT_TRUE(model->TriggerCheckAndRewardForSet("B"));
}

TEST_F(Album, DoublesBecomeStarsEvenIfTheGameEndsBeforeThePackIsSeen) {
    model->AddOwnArtistFragment("petzold", 1);
    // Petzold needs one fragment and has it, so both further ones are spare and give a star each.
    EXPECT_EQ(model->ExchangeOf(Row("petzold", 2, "A")).stars, 2);
    EXPECT_EQ(model->ExchangeOf(Row("bach", 1, "A")).stars, 0);  // never fewer than before
    model->OnNewArtistComplete("petzold");
    // An artist completed just now counts as new, not as a double. The list is cleared afterwards
    // so that the fragments owed below count as spare.
    EXPECT_FALSE(model->ExchangeOf(Row("petzold", 2, "A")).isDuplicate);
    model->NewArtistComplete.clear();

    model->OweStars({Row("petzold", 2, "A"), Row("bach", 1, "A")});
    Open();
    // Opening the album pays what was still owed, 2 for petzold and 0 for bach. The second opening
    // shows that the debt is gone.
    EXPECT_EQ(model->StickerStar(), 2);
    Open();
    EXPECT_EQ(model->StickerStar(), 2);
    model->OweStars({Row("petzold", 3, "A")});
    model->PayStars(3);
    model->SaveData();
    Open();
    // The three stars were paid before the restart, so the total is 2 + 3 and not 8.
    EXPECT_EQ(model->StickerStar(), 5);
}

TEST_F(Album, TablesThatMakeNoSenseAreRefused) {
    const std::vector<ArtistCollectionSetConfig> sets{{"A", "", ""}, {"AB", "", ""}};
    EXPECT_TRUE(ArtistCollectionDataLoader::MakeSense(sets, {Row("bach", 2, "A")}));
    EXPECT_FALSE(ArtistCollectionDataLoader::MakeSense(sets, {Row("bach", -2, "A")}));
    EXPECT_FALSE(ArtistCollectionDataLoader::MakeSense(sets, {Row("bach", 2'000'000'000, "A")}));
    // Each artist must belong to a set in the table, and there is no row for "B". AB, in contrast,
    // may stand without artists of its own.
    EXPECT_FALSE(ArtistCollectionDataLoader::MakeSense(sets, {Row("bach", 2, "B")}));
}

TEST_F(Album, WhatTheServerSendsTakesTheAlbumsPlaceOnlyAsAWhole) {
    config.ArtistConfigLink = "https://sheets.example/artists";
    config.CollectionSetConfigLink = "https://sheets.example/sets";
    Configure();
    std::string artists, sets = "CollectionSetId\tSetName\tRewardDatas\nA\tNew\tCoin-1\n";
    // Both tables are captured by reference, so a later change to artists changes the next reply.
    // Every reply has status 200, so bad tables can only be told by their content.
    CannedServer::Install([&](const engine::Exchange& asked) {
        const bool wantsArtists = asked.url.ends_with("artists");
        return CannedServer::Reply{200, wantsArtists ? artists : asked.url.ends_with("sets") ? sets : ""};
    });
    // Each call uses a new loader, but the table it reads back is static and outlives it. The wait
    // is capped at 300 rounds, so a loader that never finishes fails the test instead of hanging
    // it.
    const auto firstArtistAfter = [&](std::string sent) {
        artists = std::move(sent);
        const auto loader = std::make_shared<ArtistCollectionDataLoader>();
        loader->LoadAsync({});
        for (int i = 0; i < 300 && !loader->IsReadyToComplete(); ++i) Frames();
        const auto& read = ArtistCollectionDataLoader::ArtistConfigArray();
        return read ? read->front().ArtistId : "none";
    };
    const std::string header = "ArtistId\tArtistName\tFragmentNumber\tCollectionSetId\tFragmentWeight\n";
    // In turn: no rows, a negative number, a huge one, a word for a number, a set the server
    // didn't send, and a row cut short. Each leaves the built-in table, which starts with
    // pachelbel.
    for (const char* nonsense :
         {"", "x\tX\t-3\tA\t1\n", "x\tX\t2000000000\tA\t1\n", "x\tX\tmany\tA\t1\n", "x\tX\t3\tB\t1\n", "x\tX\t3"})
        EXPECT_EQ(firstArtistAfter(header + nonsense), "pachelbel") << nonsense;
    EXPECT_EQ(firstArtistAfter("<html>\n<body>"), "pachelbel");
    EXPECT_EQ(firstArtistAfter(header + "new\tNew\t3\tA\t1\n"), "new");
    EXPECT_EQ(firstArtistAfter("<html>\n<body>"), "new");  // the copy of the last good ones
}

TEST_F(Album, TheBuiltInAlbumIsWhole) {
    const auto [sets, artists] = ArtistCollectionDataLoader().GetLocalData();
    ASSERT_TRUE(sets && artists);
    EXPECT_TRUE(ArtistCollectionDataLoader::MakeSense(*sets, *artists));
    model->ProcessLoadedData(*sets, *artists);
    EXPECT_EQ(engine::Join(model->GetCollectionSetOrder(), ""), "ABCDE");
    EXPECT_FALSE(ArtistStickerParser::LoadFromJson("[{"));
    const auto parser = std::make_shared<ArtistStickerParser>();
    parser->Load();
    // The stickers arrive some frames after Load. If they never do, the loop gives up and the size
    // check below stops the test.
    for (int i = 0; i < 200 && ArtistStickerParser::BookConfigList().empty(); ++i) Frames();
    ASSERT_EQ(ArtistStickerParser::BookConfigList().size(), 5u);
    for (const CollectionBookConfig& page : ArtistStickerParser::BookConfigList()) {
        // Stickers are tied to the table by the artist's name, so each name must occur there
        // exactly once; a renamed or doubled artist fails here.
        for (const ArtistStickerUIConfig& sticker : page.ArtistUIConfigs)
            EXPECT_EQ(std::ranges::count(*artists, sticker.ArtistName, &Artist::ArtistName), 1) << sticker.ArtistName;
    }
}
