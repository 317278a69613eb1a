#include "SongRun.h"
#include "engine/scene/World.h"
#include "game/kit/bus/Message.h"
#include "game/kit/composition/ScenesRootLifetimeScope.h"
#include "game/songlists/commerce/ChartRankingManager.h"
#include "game/songlists/daily/ISongOfTheDay.h"
#include "game/songs/filters/SongFilterStrategies.h"
#include "game/songs/genres/GenreController.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/special/ConfigSpecialSong.h"
#include "game/songs/summary/ConfigSongDataSummary.h"
#include "game/songs/unlock/SongUtilities.h"

using namespace game;

namespace {

using Texts = std::vector<std::string>;

struct SongQueries : SongRun {
    Texts Tabs(const std::string& country) {
        LiveIn(country);
        const char* genres[] = {"VN;Pop", "TH", "Kpop", "Ramadan", "Rock", "jpop"};
        Install(6, [&](ConfigSongDataItem& song) { song.genre = genres[song.id - 1]; });
        Texts keys;
        for (const auto& [key, label] : table->GetFilterSongTab()) keys.push_back(key);
        return keys;
    }
    static std::shared_ptr<ConfigSongPackItem> AddPack(int id, const std::string& songs, const std::string& country) {
        auto& packs = ConfigManager::Instance().configSongPack;
        if (!packs) packs = std::make_shared<ConfigSongPack>();
        const auto pack = packs->records.emplace_back(std::make_shared<ConfigSongPackItem>());
        pack->id = id, pack->str_songID = songs, pack->country = country;
        return pack;
    }
};

TEST_F(SongQueries, TabsAreThoseWithSongsAndOfThePlayersCountry) {
    Do("feature", {"DynamicCategoryTab", "{'enabled': false}"});
    EXPECT_EQ(Tabs("vn"), (Texts{"All", "VN", "Kpop", "Rock", "Pop"}));
    EXPECT_EQ(Tabs("kr"), (Texts{"All", "Kpop", "Rock", "Pop"}));
    EXPECT_EQ(Tabs("jp"), (Texts{"All", "Jpop", "Kpop", "Rock", "Pop"}));
    Do("feature", {"DynamicCategoryTab",
                   "{'enabled': true, 'config': {'CategoryTabs': ["
                   "{'InsertPosition': 3, 'ID': 'Pop', 'DisplayText': 'Hits'}, {'ID': 'Kpop'},"
                   "{'InsertPosition': 99, 'ID': 'jpop', 'DisplayText': 'Far'}]}}"});
    EXPECT_EQ(Tabs("vn"), (Texts{"All", "VN", "Pop", "Rock", "jpop"}));
}

TEST_F(SongQueries, AListOfATabStaysWhileOthersAreAskedFor) {
    Install(3);
    const SongList& all = table->GetSongListFilter2("All");
    table->GetFilterSongTab();
    EXPECT_EQ(&table->GetSongListFilter2("All"), &all);
}

TEST_F(SongQueries, PlayedSongsMoveToTheirPlace) {
    for (const int id : {5, 2}) {
        Earn(id, 0);
        Player().MarkSongPlayed(id, "");
    }
    const std::pair<int, Ids> cases[] = {
        {0, {2, 5, 1, 3, 4}}, {3, {1, 3, 2, 5, 4}}, {4, {1, 3, 2, 5, 4}}, {10, {1, 3, 4, 2, 5}}};
    for (const auto& [index, order] : cases) {
        Do("feature", {"PromoteNewSongs", "{'enabled': true, 'config': {'Index': " + std::to_string(index) + "}}"});
        Install(5);
        table->GetSongListFilter2("All");
        table->PushUnplayedSongsToTop();
        EXPECT_EQ(IdsOf(table->GetSongListFilter2("All")), order) << index;
    }
}

TEST_F(SongQueries, KindsDecideWhatIsOfferedAndCollected) {
    const char* kinds[] = {"LEVEL", "LEVEL", "RUBY", "PACK", "UNLOCK_BY_VIDEO", "UNLOCK_BY_VIDEO", "POPULAR"};
    const SongList songs = Install(7, [&](ConfigSongDataItem& song) { song.types_Str = kinds[song.id - 1]; });
    songs[1]->levelUnlock = 9;
    songs[2]->priceRuby = 20;
    songs[3]->levelUnlock = -2;
    AddPack(7, "4", "GL");
    EXPECT_FALSE(SongUtilities::IsSongUnlock(*songs[3]));
    Player().SetSongBuy({{"3", 0}});
    Player().SetSongPackBuy({{"7", 0}});
    Player().favorite = {"6", "2"};
    Earn(1, 1);
    Earn(5, 1);
    ChartRankingManager::Instance().data = {{.id = 3}, {.id = 99}, {.id = 1}};

    EXPECT_TRUE(SongUtilities::IsSongUnlock(*songs[3]));
    EXPECT_EQ(IdsOf(table->GetAllSongCollected()), (Ids{1, 3, 4}));
    EXPECT_EQ(IdsOf(table->GetAllSongNewCollected()), (Ids{3, 4}));
    EXPECT_EQ(IdsOf(table->GetSongLockByAds(0)), Ids{6});
    EXPECT_EQ(table->GetMinimumPriceSong(), 20);
    const std::pair<SongListTabType, Ids> tabs[] = {{SongListTabType::NORMAL, {1, 2, 4, 5, 6, 7}},
                                                    {SongListTabType::PREMIUM, {3}},
                                                    {SongListTabType::FARIVOTE, {2, 6}},
                                                    {SongListTabType::SONGS, {1, 2, 3, 5, 6}},
                                                    {SongListTabType::CHART, {3, 1}}};
    for (const auto& [tab, ids] : tabs) EXPECT_EQ(IdsOf(table->GetSongListFilter(tab, -2)), ids);
}

TEST_F(SongQueries, VideosAreFetchedForSongsThatAreThereAndOthersDropped) {
    std::ofstream(folder + "/clip.mp4") << "video";
    const auto entry = [&](const char* song, const char* index) {
        return "{'song_id': '" + std::string(song) + "', 'video_index': '" + index + "', 'video_url': 'file://" +
               folder + "/clip.mp4'}";
    };
    Do("feature", {"VideoSongPromotion", "{'enabled': true, 'config': {'VideoSongPromotionDatas': [" + entry("1", "2") +
                                             "," + entry("2", "10") + "," + entry("../x", "1") + "]}}"});
    engine::TheDataFolder().Write("VideoSongPromotionConfig/9.mp4", "old");
    Install(3);
    EXPECT_EQ(IdsOf(table->GetVideoSongData()), (Ids{2, 1})) << "in the order of texts";
    table->DownloadVideoSongData({MessageBusType::SongListChanged, {}});
    Until([&] { return !table->GetLocalVideoSongPath("1").empty() && !table->GetLocalVideoSongPath("2").empty(); });
    EXPECT_FALSE(engine::TheDataFolder().Has("VideoSongPromotionConfig/9.mp4"));
    EXPECT_EQ(table->GetLocalVideoSongPath("../x"), "");
}

struct SongSix : ISOTDService {
    std::optional<std::pair<int, std::string>> GetSOTD() const override { return {{6, ""}}; }
    bool IsSongOfTheDay(int id, std::string_view) const override { return id == 6; }
    void SetSOTDPlayed() override {}
    bool IsPlayedToday() const override { return false; }
    engine::DateTime EndOfDay() const override { return {}; }
    int SOTDPosition() const override { return 2; }
};
struct ScopeWithSongSix : ScenesRootLifetimeScope {
    void Configure(ContainerBuilder& builder) override {
        ScenesRootLifetimeScope::Configure(builder);
        builder.Register<SongSix>(Lifetime::Singleton).As<ISOTDService>();
    }
    DESCRIBED(ScopeWithSongSix)
};

TEST_F(SongQueries, SuggestionsAndOwnSongsFollowTheRecords) {
    Install(6);
    Earn(4, 1);
    Earn(5, 0);
    Earn(1, 3, 1);
    Earn(3, 0);
    const SongFilterContext context{.Key = "", .ConfigSongData = table, .SongRecords = {}};
    EXPECT_EQ(IdsOf(YourSongFilterStrategy().GetSongConfigs(context)), (Ids{5, 3, 4, 1}));
    SuggestedSongFilterStrategy suggested;
    EXPECT_EQ(IdsOf(suggested.GetSongConfigs(context)), (Ids{5, 3, 2, 6}));
    engine::Create("Scope").Add<ScopeWithSongSix>();
    EXPECT_EQ(IdsOf(suggested.GetSongConfigs(context)), (Ids{5, 3, 2, 6})) << "until it is told";
    suggested.ClearCache();
    EXPECT_EQ(IdsOf(suggested.GetSongConfigs(context)), (Ids{5, 3, 6, 2}));
}

TEST_F(SongQueries, UnlockingKeepsTheFirstReasonAndTellsSongsWithoutIdApart) {
    const SongList songs =
        Install(3, [](ConfigSongDataItem& song) { song.levelUnlock = -1, song.difficulty = "Hard"; });
    SongUtilities::UnlockSong(*songs[0], UNLOCK_METHOD::COIN, "coin");
    SongUtilities::UnlockSong(*songs[0], UNLOCK_METHOD::REWARD_AD, "reward_ad");
    EXPECT_EQ(Player().GetPlayerSongData("1")->unlockMethod, UNLOCK_METHOD::COIN);
    EXPECT_EQ(SongUtilities::GetRandomUnlockableSongIdByDifficulty("HARD", {"2"}), "3");
    EXPECT_EQ(SongUtilities::GetRandomUnlockableSongIdByDifficulty("HARD", {"2", "3"}), "");
    for (const char* name : {"moon", "tide"}) {
        const SongPtr song = Song(0, -1);
        song->zrmID = name;
        EXPECT_FALSE(SongUtilities::IsSongUnlock(*song));
        SongUtilities::UnlockSong(*song, UNLOCK_METHOD::COIN, "coin");
        EXPECT_TRUE(SongUtilities::IsSongUnlock(*song));
    }
}

TEST_F(SongQueries, CoinsForAHarderVersionBuyTheSong) {
    for (const int method : {UNLOCK_METHOD::COIN, UNLOCK_METHOD::NORMAL}) {
        const SongList songs = Install(4, [](ConfigSongDataItem& song) { song.levelUnlock = -1; });
        const SongPtr &song = songs[method == UNLOCK_METHOD::COIN ? 0 : 2], &version = songs[song->id];
        version->ParentSong = song;
        Player().SetUnlockMethod(version.get(), method);  // as before searches knew of versions
        SongUtilities::GiveSongsOfBoughtVersions();
        EXPECT_EQ(SongUtilities::IsOwnedByPlayer(*song), method == UNLOCK_METHOD::COIN);
    }
}

TEST_F(SongQueries, TheDataOfATestRemovesLevelsWhateverItsNumber) {
    Do("abtest", {"AB_SONG_SUGGESTION", "0", "Ab_removelevel;3"});
    EXPECT_TRUE(SongUtilities::IsSongUnlock(*Song(1, 5)));
    EXPECT_FALSE(SongUtilities::IsSongUnlock(*Song(2, -1)));
    for (const char* data : {"Ab_levelpopup;3", "Ab_removelevel"}) {
        Do("abtest", {"AB_SONG_SUGGESTION", "1", data});
        EXPECT_FALSE(SongSuggestionOption::OfPlayer().isRemoveLevel()) << data;
    }
}

TEST_F(SongQueries, OlderScreensFindSongsByTheirTypeText) {
    Install(4, [](ConfigSongDataItem& song) { song.types_Str = song.id % 2 ? "NEW" : "HOT"; });
    EXPECT_EQ(IdsOf(table->GetAllHotSong()), (Ids{2, 4}));
    EXPECT_EQ(table->GetSongByTypeSong("NEW")->id, 1);
    EXPECT_EQ(table->GetSongByTypeSong("CHALLENGE"), nullptr);
}

TEST_F(SongQueries, AlbumsKnowTheirSongsAndTheirCountry) {
    const SongList songs = Install(3, [](ConfigSongDataItem& song) { song.multiDiff = song.id == 1 ? "3" : ""; });
    LiveIn("vn");
    const auto small = AddPack(1, "2", "vn"), home = AddPack(2, "3;x;99;2", "VN"), all = AddPack(3, "", "GL");
    ConfigSongPack& packs = *ConfigManager::Instance().configSongPack;
    EXPECT_EQ(packs.GetSortedPack(), (ConfigSongPack::Records{home, all, small}));
    packs.RefreshAllPacks();
    EXPECT_EQ(home->SongIDs(), (Texts{"3", "2"})) << "a harder version may be in an album by itself";
    EXPECT_EQ(home->GetSongChildByIndex(1)->packid, 2);
    EXPECT_EQ(songs[1]->packid, 0) << "the album has a copy";
    EXPECT_EQ(home->GetSongChildByIndex(2), nullptr);
    EXPECT_EQ(home->FindSongIndex("2"), 1);
}

TEST_F(SongQueries, TheSummaryFindsASongInTheTableThatHadItFirst) {
    ConfigManager& config = ConfigManager::Instance();
    const SongList main = Install(3);
    const auto genres = std::make_shared<ConfigSongData>();
    genres->SetData({Song(2), Song(8)});
    config.SetConfigGenreSong(genres);
    EXPECT_EQ(config.Summary().GetSongDataItem(2), main[1]);
    EXPECT_TRUE(config.Summary().CheckSonglistAvailable({3, 8}));
    Install(2);
    EXPECT_FALSE(config.Summary().CheckSonglistAvailable({3, 8}));

    const auto row = [](const std::string& start, const std::string& country) {
        return start + "\tName\t\tCOIN\t0\t" + country + "\t0\t1\t2\t\ta.ogg\t\t0\t0.5\t\t\t900\t0\t0\t\tfalse\t\t\n";
    };
    ConfigSpecialSong special;
    ASSERT_TRUE(special.AppendConfigFromData("header\n" + row("2\t8", "all") + row("1\t9", "us;vn") + row("0\t7", "")));
    LiveIn("vn");
    ASSERT_EQ(special.GetSongSpecialDataItems().size(), 2u);
    EXPECT_EQ(special.GetSongSpecialDataItems()[0]->GetSongItem()->GetAudioFileName(), "Downloads/2_9_a.ogg");
    special.SummarySongID();
    EXPECT_EQ(config.Summary().GetSongDataItem(8), nullptr);
    EXPECT_EQ(IdsOf(config.Summary().ListSongDataByGenre("all", SongConfigType::None)), (Ids{1, 2}));
}

TEST_F(SongQueries, GenresComeInTheirOrder) {
    Do("config", {"{'genreConfig': {'genreInfos': [{'genre': 'a', 'order': 'x'}, {'genre': 'history', 'order': '1'},"
                  "{'genre': 'b', 'order': '20'}, {'genre': 'c', 'order': '10|5'}, {'genre': 'd'}, {'genre': 'b'}]}}"});
    std::string order;
    for (const GenreConfigInfo& info : GenreController::SortedGenre()) order += info.genre;
    EXPECT_EQ(order, "cbad");
    EXPECT_EQ(GenreController::GetGenreConfigInfo("c")->GetOrder(1), 5);
    EXPECT_TRUE(GenreController::CurrentGenreConfig().genre_song_url.ends_with("/Noctavia_SongData_genre.txt"));
}

}  // namespace
