#include "SongRun.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/web/Web.h"
#include "game/config/app/GameInfo.h"
#include "game/content/CacheSongService.h"
#include "game/kit/Singleton.h"
#include "game/songlists/SongCover.h"
#include "game/songs/covers/SongDataUtilities.h"
#include "game/songs/unlock/SongUtilities.h"

using namespace game;

namespace {

struct SongCovers : SongRun {
    SongCovers() {
        std::filesystem::create_directories(server);
        engine::Pixels(6, 6).SavePng(server + "/moon.png");
        std::ofstream(server + "/text.png") << "no picture";
        engine::TheWeb().hosts.Set("covers.test", server);
    }
    static SongPtr SongWith(const std::string& cover) {
        const SongPtr song = Song(1);
        song->squareCover = cover;
        return song;
    }
    const std::string server = folder + "/server", moon = "https://covers.test/moon.png";
};

TEST_F(SongCovers, AreFetchedOnceAndShared) {
    const auto first = SongUtilities::LoadSquareCoverAsync(SongWith(moon));
    const auto second = SongUtilities::LoadSquareCoverAsync(SongWith(moon));
    const SongUtilities::Cover cover = Wait(first);
    ASSERT_TRUE(cover);
    EXPECT_EQ(Wait(second), cover);
    EXPECT_EQ(cover->GetTexture()->Width(), 6);
    SongUtilities::Cover again;
    SongUtilities::LoadCoverUrl(moon, [&](SongUtilities::Cover sprite) { again = sprite; });
    EXPECT_EQ(again, cover) << "at once";

    NextRun();
    std::filesystem::remove_all(server);
    EXPECT_TRUE(Wait(SongUtilities::LoadSquareCoverAsync(SongWith(moon)))) << "from the data folder";
}

TEST_F(SongCovers, FailuresAreAnswered) {
    for (const std::string url : {"", "https://covers.test/none.png", "https://covers.test/text.png"}) {
        int pictures = 0, errors = 0;
        SongDataUtilities::LoadCoverImage(url, [&](auto) { ++pictures; }, [&](auto&) { ++errors; });
        Until([] { return !engine::Errand::UnderWay(); });
        Frames(3);
        EXPECT_FALSE(Wait(SongUtilities::LoadSquareCoverAsync(SongWith(url)))) << url;
        EXPECT_EQ(pictures, 0) << url;
        EXPECT_EQ(errors, 1) << url;
    }
    EXPECT_TRUE(log.Has("[SongUtilities] Failed to load cover from URL: https://covers.test/none.png"));
    engine::Pixels(2, 2).SavePng(server + "/text.png");
    EXPECT_TRUE(Wait(SongUtilities::LoadSquareCoverAsync(SongWith("https://covers.test/text.png")))) << "was not kept";
}

TEST_F(SongCovers, WithoutAnAddressTheFetchedOneOrTheGenres) {
    Do("config", {"{'genreConfig': {'genreInfos': [{'genre': 'all', 'iconPath': '" + moon + "'}]}}"});
    EXPECT_EQ(Wait(SongUtilities::LoadSquareCoverAsync(SongWith("")))->name, moon);

    const SongPtr song = SongWith("");
    song->zrmID = "tide";
    CacheSongService::Instance().UpdateSongIdSlotIdLocalName("tide", "", "server/moon.png", "");
    EXPECT_EQ(Wait(SongUtilities::LoadSquareCoverAsync(song))->name, "moon.png");
    const auto late = SongUtilities::LoadSquareCoverAsync(song);
    song->zrmID = "another";
    EXPECT_FALSE(Wait(late));
}

TEST_F(SongCovers, TheBuiltInOneIsShownUntilTheServersIsHere) {
    const SongPtr song = SongWith(moon);
    engine::Entity& card = engine::Create("Card");
    SongCover& cover = card.Add<SongCover>();
    cover.picture = card.Add<engine::Image>();
    engine::TheWeb().faults.Set("moon.png", "404");
    cover.Show(song);
    Frames(60);
    EXPECT_EQ(cover.picture->sprite, SongCover::BuiltIn(*song));

    engine::TheWeb().faults.Set("moon.png", "slow=0.3");
    cover.ShowSprite(nullptr);
    cover.Show(song);
    Until([&] { return cover.picture->sprite == SongCover::BuiltIn(*song); });
    Until([&] { return cover.picture->sprite->name == moon; });
}

TEST_F(SongCovers, AnArtistWithoutAnAddressHasTheFetchedOne) {
    CacheSongService::Instance().UpdateSongIdSlotIdLocalName("artist", "", "server/moon.png", "");
    engine::Entity& card = engine::Create("Card");
    SongCover& cover = card.Add<SongCover>();
    cover.picture = card.Add<engine::Image>();
    cover.ShowFetched("artist");
    Until([&] { return cover.picture->sprite && cover.picture->sprite->name == "moon.png"; });
    cover.ShowFetched("stranger");
    Until([&] { return cover.picture->sprite == Singleton::GameInfo().DefaultSongCover(); });
}

}  // namespace
