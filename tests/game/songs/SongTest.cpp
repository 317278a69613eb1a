/*
 * Checks the way of a song from sheet text to the list a player sees: reading rows, deriving file
 * names, prices and track times, deciding who may play, and filtering the main table. The first
 * tests need nothing but song objects and plain values. Those on the Songs fixture also use its
 * table, its captured log or the services behind it, and the last one does the same reading checks
 * for albums.
 */
#include "SongRun.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/ConfigManager.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songs/loading/SongMetadataManager.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/rows/SongRows.h"
#include "game/songs/summary/ConfigSongDataSummary.h"
#include "game/songs/unlock/SongUnlockRule.h"

using namespace game;

namespace {

TEST(Song, TracksAreSpedUpOneAfterTheOther) {
    ConfigSongDataItem song;
    song.str_SongClip = "0;30;60";
    song.str_SongSpeed = "1;1.5;2";
    // Each track is shortened by its own speed and the next one starts where it ends: 30 at speed
    // 1 stays 30, the following 30 at 1.5 take 20, so the third track starts at 50.
    EXPECT_EQ(song.SongTrackClipScaled(), (std::vector<float>{0, 30, 50}));
    // An index beyond the three speeds is allowed; 7 gives the value at index 1, which is 7 modulo
    // 3.
    EXPECT_EQ(song.GetSpeedinGameTrack(7), 1.5f);
    song.UpdateSongTrackClip(100);
    EXPECT_FLOAT_EQ(song.SongTrackClip()[1], 30);
}

TEST(Song, TextsAreListsWithoutSpaces) {
    EXPECT_EQ(ConfigSongDataItem::GetStringFromString("Pop;K-Pop"), (std::vector<std::string>{"Pop", "K-Pop"}));
    // Comma and semicolon both separate. "Hip Hop" is dropped whole because of its space, and so
    // is the empty part between the comma and the semicolon.
    EXPECT_EQ(ConfigSongDataItem::GetStringFromString("Hip Hop,Rock,;x"), (std::vector<std::string>{"Rock", "x"}));
}

TEST(Song, FilesAreNamedAfterIdAndVersion) {
    ConfigSongDataItem song;
    song.id = 123;
    song.urlAudioFile = "https://songs.example/My+Song%20v2.mp3";
    song.versionAudioFile = 2.7f;
    // Version 2.7 is cut to 2, not rounded. The plus becomes an underscore, while the percent sign
    // vanishes and leaves its 20 behind.
    EXPECT_EQ(song.GetAudioFileName(), "Downloads/2_123_My_Song20v2.mp3");
    song.musicaliztionMidi = "https://songs.example/a/../../b.mid";
    // Only what follows the last slash is used, so the ../ steps of the address do not get into
    // the local path.
    EXPECT_EQ(song.GetNoteDataName(), "Downloads/123_b.mid");
}

TEST(Song, PricesFollowTheOffer) {
    const struct {
        const char* type;
        float offer;
        int price;
    } cases[] = {{"RUBY", 0.25f, 23}, {"RUBY", 25, 23}, {"RUBY", 0, 30}, {"COIN", 150, 0}, {"UNLOCK_BY_VIDEO", 0, 0}};
    // Offers of 0.25 and 25 both mean a quarter off: 30 * 0.75 = 22.5, which is rounded up to 23.
    // An offer of 150 ends at 0 instead of a negative price, and a song unlocked by video costs 0
    // although prices are set.
    for (const auto& [type, offer, price] : cases) {
        ConfigSongDataItem song;
        song.priceRuby = song.priceCoin = 30;
        song.types_Str = type;
        song.offer = offer;
        EXPECT_EQ(song.GetPriceWithOffer(), price) << type << " " << offer;
    }
}

TEST(Song, SameByIdOrElseByContentId) {
    const SongPtr a = Song(0), b = Song(5), c = Song(7);
    // All three share a content id, but it counts only where an id is 0: a equals b, while b and c
    // both have ids and these differ.
    a->zrmID = b->zrmID = c->zrmID = "moon";
    EXPECT_TRUE(a->Equals(*b));
    EXPECT_FALSE(b->Equals(*c));
    SongList songs{c, b};
    // Having no id, a matches both songs in the list; only the first match, c, is taken out.
    EXPECT_TRUE(RemoveSong(songs, *a));
    EXPECT_EQ(songs, SongList{b});
}

TEST(Song, OlderSheetsKnowColumnsByPlace) {
    // A row without a header may stop early. The quotes around the title are removed, and fields
    // whose cells are absent get their defaults, here "All" and 1500.
    const SongPtr plain = ReadSong("12\t\"Ode\"\tLudwig\t3");
    EXPECT_EQ(plain->id, 12);
    EXPECT_EQ(plain->songName, "Ode");
    EXPECT_EQ(plain->levelUnlock, 3);
    EXPECT_EQ(plain->genre, "All");
    EXPECT_EQ(plain->beginDistanceBySecond, 1500);

    std::vector<std::string> cells(51);
    // Text that is no number leaves the distance at its default of 1500 and does not spoil the
    // cells after it.
    cells[21] = "abc";
    cells[49] = "12;34;56";
    cells[50] = "TRUE";
    ConfigSongDataItem song;
    ReadSong(song, cells);
    EXPECT_EQ(song.beginDistanceBySecond, 1500);
    EXPECT_EQ(song.SubSongIDs().size(), 3u);
    EXPECT_TRUE(song.IsDeluxeSong);
}

// Who may play which song.
TEST(Song, UnlockRules) {
    const PlayerSongModel byAd(1, 0, 0, -1, 0, true, "");
    // The copy is made before either method is set, so these two records differ in unlockMethod
    // alone.
    PlayerSongModel byCoin(1, 0, 0, -1, 0, false, ""), never = byCoin;
    byCoin.unlockMethod = UNLOCK_METHOD::COIN;
    never.unlockMethod = -1;
    const SongOwnership nothing, level5{.level = 5}, bought{.isBought = true, .isPackBought = false},
        pack{.isPackBought = true}, today{.isSongOfTheDay = true}, ad{.record = &byAd}, coin{.record = &byCoin},
        locked{.record = &never}, anyLevel{.removesLevels = true};
    // Each row holds a levelUnlock, the owners it lets in and those it keeps out. From 0 up it is
    // a level, reached inclusively: level 5 opens 5 but not 6, and a purchase does not replace it.
    // Negative values choose other ways in: -2 takes a bought pack or song, -4 the song alone, -3
    // an ad record but no coin record, -6 both.
    const struct {
        int levelUnlock;
        std::vector<const SongOwnership*> open, closed;
    } rules[] = {
        {0, {&nothing, &level5}, {}},
        {5, {&level5, &anyLevel, &today}, {&nothing, &bought, &ad}},
        {6, {&anyLevel}, {&level5}},
        {-1, {&ad, &coin, &today, &bought}, {&nothing, &level5, &locked}},
        {-2, {&pack, &bought}, {&nothing, &ad}},
        {-3, {&ad}, {&coin, &bought}},
        {-4, {&bought}, {&pack, &ad}},
        {-5, {&bought}, {&pack, &ad}},
        {-6, {&ad, &coin}, {&nothing}},
        {-7, {&anyLevel}, {&level5, &ad, &bought}},
    };
    for (const auto& rule : rules) {
        const SongPtr song = Song(1, rule.levelUnlock);
        song->types_Str = "PACK";
        for (const auto* owned : rule.open) EXPECT_TRUE(IsUnlocked(*song, *owned)) << rule.levelUnlock;
        for (const auto* owned : rule.closed) EXPECT_FALSE(IsUnlocked(*song, *owned)) << rule.levelUnlock;
    }
}

using Songs = SongRun;

TEST_F(Songs, NamedColumnsKeepWhatIsEmpty) {
    const std::string header = "id\tDifficulty\tbeginDistanceBySecond\tgenre\tManualContentSpeed\tBackgroundConfig\n";
    // With a header an empty genre stays empty, unlike the "All" of rows read by place, yet an
    // empty distance still becomes 1500 while a written 0 is kept. Difficulty ignores case, and an
    // unknown word such as Insane counts as Easy.
    table = SongMetadataManager::ParseConfigSongData(header + "1\thard\t\t\tx\t{\"artisNameColor\": \"red\"}\n" +
                                                     "2\tInsane\t0\tPop\t1.5\t{\n");
    ASSERT_TRUE(table);
    const ConfigSongDataItem &first = *table->records.at(0), &second = *table->records.at(1);
    EXPECT_EQ(std::tuple(first.songDifficulty, first.beginDistanceBySecond, first.genre, first.manualContentSpeed),
              std::tuple(SongDifficulty::Hard, 1500, "", 1));
    EXPECT_EQ(std::tuple(second.songDifficulty, second.beginDistanceBySecond, second.manualContentSpeed),
              std::tuple(SongDifficulty::Easy, 0, 1.5f));
    EXPECT_EQ(first.artistNameColor, "red");
    // The lone brace in the second row is broken JSON: it is logged, and the row is kept all the
    // same.
    EXPECT_TRUE(log.Has("ParseDataJsonBackgroundConfig failed: "));
    EXPECT_FALSE(SongMetadataManager::ParseConfigSongData(header + "\tEasy\t\t\t\t\n")) << "a row without id";
    // A distance that is no number rejects the whole sheet, whereas the x given as speed above
    // merely fell back to 1.
    EXPECT_FALSE(SongMetadataManager::ParseConfigSongData(header + "1\tEasy\tfar\t\t\t\n"));
}

TEST_F(Songs, AreKeptAsJsonWithoutTheirPrices) {
    const SongPtr song = Song(4);
    song->multiDiff = "5;6";
    song->priceRuby = 30;
    const std::string json = FileUtilities::JsonSerialize(*song);
    EXPECT_NE(json.find(R"("HasSubSongs":true)"), json.npos);
    const auto read = FileUtilities::JsonDeserialize<ConfigSongDataItem>(json);
    EXPECT_EQ(read->SubSongIDs(), song->SubSongIDs());
    // The price set above is not written, so it reads back as 0.
    EXPECT_EQ(read->priceRuby, 0);
}

TEST_F(Songs, BecomeTheMainTable) {
    SongList songs{Song(1), Song(2), Song(3), Song(4), Song(5), Song(11), Song(12)};
    songs[0]->multiDiff = "11;12;99";
    songs[1]->country = "US";
    songs[2]->country = "US;GL";
    songs[3]->songName = "Piano Tutorial 2";
    songs[0]->popularPos = 5;
    songs[4]->popularPos = 2;
    table->SetData(songs);
    // Ordered by popularPos, lowest first; songs that were given none are left out.
    EXPECT_EQ(table->positions, (SongList{songs[4], songs[0]}));
    ConfigManager::Instance().SetConfigSongData(table);
    EXPECT_EQ(ConfigManager::Instance().listSongsofOtherCountry, SongList{songs[1]});
    EXPECT_EQ(table->GetSongDataItemById(2), songs[1]) << "the index still knows it";
    EXPECT_EQ(table->GetSongDataItemById("2"), nullptr);
    EXPECT_EQ(ConfigManager::Instance().Summary().GetSongDataItem(3), songs[2]);
    // Three of seven remain. Song 2 is for the US alone, while 3 also lists GL and stays; 4 goes
    // for its tutorial name; 11 and 12 go because song 1 lists them as its other difficulties. The
    // 99 there matches no song and does no harm.
    EXPECT_EQ(table->records, (SongList{songs[0], songs[2], songs[4]}));
    songs[5]->songDifficulty = SongDifficulty::Hard;
    EXPECT_EQ(songs[6]->GetHarderDifficulties(5), SongList{songs[5]});
    EXPECT_TRUE(songs[0]->IsEasiestDifficulty());
}

TEST_F(Songs, AreReadOverFrames) {
    std::string sheet = "id\tname\r\n";
    for (int i = 1; i <= 200; ++i) sheet += std::to_string(i) + "\tSong\r\n";
    const auto done = table->ManualParseDataSequence(sheet);
    // The call itself reads 65 rows and each frame up to 65 more, so the fourth count is 195 + 5 =
    // 200. The task is still open one frame after the last row, hence the second 200.
    const int counts[] = {65, 130, 195, 200, 200};
    for (const int count : counts) {
        EXPECT_EQ(table->count(), count);
        EXPECT_FALSE(done.Done());
        Frames();
    }
    EXPECT_TRUE(done.Done() && done.Result());
}

TEST_F(Songs, AlbumsAreAllReadOrNone) {
    // The row starts after its id, which each use puts in front. Its song list holds " 3" with a
    // space and an empty entry, and both are dropped.
    const std::string row = "\t1\tName\t\t\t\t\t\t1,2; 3;;4\tFREE\t\t\t\t\t\t\t\tVN\t";
    ConfigSongPack packs;
    EXPECT_TRUE(packs.AppendConfigFromData("header\n7" + row + "\n// remark\n\n8" + row));
    ASSERT_EQ(packs.count(), 2);
    EXPECT_EQ(packs.records[0]->SongIDs(), (std::vector<std::string>{"1", "2", "4"}));
    EXPECT_EQ(packs.records[0]->priceDiamond, 0);
    EXPECT_EQ(packs.records[0]->group_pack, "NORMAL");
    EXPECT_EQ(packs.records[0]->TypeP(), TypesPack::FREE);
    // Row 9 is good, but the x after it is no id, so neither row is added and the count below
    // stays at 2.
    EXPECT_FALSE(packs.AppendConfigFromData("header\n9" + row + "\nx" + row));
    EXPECT_FALSE(packs.AppendConfigFromData("header\n9\t1"));
    EXPECT_EQ(packs.count(), 2);
    // Both albums hold song 4; the first in the list is returned.
    EXPECT_EQ(packs.GetPackContanSongId("4")->id, 7);
}

}  // namespace
