// Which rows the home list has, and where.
#include <gtest/gtest.h>

#include "game/config/features/SongFeatures.h"
#include "game/home/bars/BotBtnItemTimer.h"
#include "game/home/list/HomeRows.h"

using namespace game;

namespace {

HomeRowSources WithSongs(int count) {
    HomeRowSources sources;
    for (int id = 1; id <= count; ++id) {
        sources.songs.push_back(std::make_shared<ConfigSongDataItem>());
        sources.songs.back()->id = id;
    }
    return sources;
}

// A song's id, or a letter for any other row.
std::string Sketch(const CellList& rows) {
    const std::map<TypeCell, std::string> letters{{TypeCell::Header, "H"},
                                                  {TypeCell::SOTDBanner, "D"},
                                                  {TypeCell::SongPackRewardBanner, "P"},
                                                  {TypeCell::SongBanner, "B"},
                                                  {TypeCell::EventBannerContent, "E"},
                                                  {TypeCell::SongRaceBanner, "R"},
                                                  {TypeCell::SongRaceProgressBanner, "G"}};
    std::string sketch;
    for (const CellPtr& row : rows)
        sketch += row->Type == TypeCell::SongNormal
                      ? std::to_string(static_cast<DataCellSong&>(*row).configSongDataItem->id)
                      : letters.at(row->Type);
    return sketch;
}

}  // namespace

TEST(HomeRows, TheSongOfTheDayIsThirdAndNotListedTwice) {
    HomeRowSources sources = WithSongs(5);
    sources.songOfTheDay = std::make_shared<BaseCellData>(TypeCell::SOTDBanner);
    sources.isSongOfTheDay = [](const ConfigSongDataItem& song) { return song.id == 4; };
    EXPECT_EQ(Sketch(BuildHomeRows(sources)), "H12D35");
    EXPECT_EQ(sources.songs.back()->indexSong, 4);
    sources.hasEventBanner = true;
    EXPECT_EQ(Sketch(BuildHomeRows(sources)), "H12ED35");
    sources.isScreenLow = true;
    EXPECT_EQ(Sketch(BuildHomeRows(sources)), "H12DE35");
    sources.hasEventBanner = false;
    sources.tab = "Rock";
    EXPECT_EQ(Sketch(BuildHomeRows(sources)), "H1235");
}

TEST(HomeRows, TheSongOfTheDayEndsAShortList) {
    for (const auto& [songs, sketch] : {std::pair(0, "HD"), {1, "H1D"}, {2, "H12D"}, {3, "H12D3"}}) {
        HomeRowSources sources = WithSongs(songs);
        sources.tab = "Suggested";
        sources.songOfTheDay = std::make_shared<BaseCellData>(TypeCell::SOTDBanner);
        EXPECT_EQ(Sketch(BuildHomeRows(sources)), sketch);
    }
}

TEST(HomeRows, OffersStandOnlyAmongAllSongsAndInsideTheList) {
    HomeRowSources sources = WithSongs(7);
    sources.offersSongPack = sources.hasEventBanner = true;
    for (const int position : {0, -1, 40}) {
        sources.promotions.push_back(std::make_shared<SongBannerPromotionData>());
        sources.promotions.back()->Position = position;
    }
    EXPECT_EQ(Sketch(BuildHomeRows(sources)), "HB1E2345P67");
    sources.tab = "Rock";
    EXPECT_EQ(Sketch(BuildHomeRows(sources)), "H12E34567");
}

TEST(HomeRows, AShortListHasItsBannersAtTheEnd) {
    HomeRowSources sources = WithSongs(0);
    sources.offersSongPack = sources.hasEventBanner = true;
    CellList rows = BuildHomeRows(sources);
    PlaceSongRaceBanner(rows, TypeCell::SongRaceBanner);
    EXPECT_EQ(Sketch(rows), "HER");
    PlaceSongRaceBanner(rows, TypeCell::SongRaceProgressBanner);
    EXPECT_EQ(Sketch(rows), "HGE");
}

TEST(TabTimer, DropsTheUnitsThatAreOver) {
    EXPECT_EQ(BotBtnItemTimer::Format(engine::TimeSpan::FromSeconds(3723)), "01:02:03");
    EXPECT_EQ(BotBtnItemTimer::Format(engine::TimeSpan::FromSeconds(123)), "02:03");
    EXPECT_EQ(BotBtnItemTimer::Format(engine::TimeSpan::FromSeconds(3)), "03");
    EXPECT_EQ(BotBtnItemTimer::Format(engine::TimeSpan::FromSeconds(-3)), "00:00");
}
