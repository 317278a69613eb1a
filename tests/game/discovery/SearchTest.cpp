#include "../songs/SongRun.h"
#include "game/discovery/search/SongSearch.h"

using namespace game;

namespace {

struct Search : SongRun {
    Search() {
        Install(4, [](ConfigSongDataItem& song) {
            constexpr const char* kNames[] = {"Don't Look Down", "Blue Sky", "Skylark", "Für Elise"};
            song.songName = kNames[song.id - 1];
            song.singerName = song.id == 3 ? "Blue Jay" : "Anyone";
        });
    }
    Ids Find(const std::string& text) {
        Ids ids = IdsOf(search.Search(text, SongSearch::Panel::Current).songs);
        std::ranges::sort(ids);
        return ids;
    }
    SongSearch search;
};

}  // namespace

TEST(SuffixIndex, FindsPartsOfWordsAndTheirBeginnings) {
    SuffixIndex index(2);
    index.AddWords("Blue Sky", 0);
    index.AddWords("Whisky whisky", 1);
    using Found = std::vector<std::uint32_t>;
    EXPECT_EQ(index.Retrieve("sky"), (Found{0, 1}));
    EXPECT_EQ(index.Retrieve("_sky"), Found{0});
    EXPECT_EQ(index.Retrieve("his"), Found{1}) << "each once";
    EXPECT_EQ(index.Retrieve("y"), Found{}) << "shorter than any suffix that is kept";
    EXPECT_EQ(index.Retrieve("blue sky"), Found{});
}

TEST_F(Search, EveryWordHasToFitTheNameOrTheArtist) {
    EXPECT_EQ(Find("sky"), (Ids{2, 3}));
    EXPECT_EQ(Find("blue LARK"), Ids{3});
    EXPECT_EQ(Find("FÜR"), Ids{4});
    EXPECT_EQ(Find("zzz"), Ids{});
}

TEST_F(Search, PutsTheApostropheIn) { EXPECT_EQ(Find("dont"), Ids{1}); }

TEST_F(Search, AHarderVersionIsChosenOnItsSongsCard) {
    table->records[2]->ParentSong = table->records[1];
    EXPECT_EQ(Find("sky"), Ids{2});
}

TEST_F(Search, OddQueriesDoNoHarm) {
    for (const std::string& text :
         std::vector<std::string>{"", " ", "_", "_ _", "%(*[", "\xff\xfe", std::string(5000, 'a')})
        EXPECT_LE(Find(text).size(), 4u);
}
