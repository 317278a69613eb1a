#include "../songs/SongRun.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectBox.h"
#include "game/ads/AdHelper.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songlists/list/ScrollerController.h"
#include "game/songlists/stars/StarGroupUI.h"
#include "game/songlists/stars/StarSongCard.h"
#include "game/songs/unlock/SongUtilities.h"

using namespace game;

namespace {

struct Cards : SongRun {
    engine::Entity& Make(const std::string& name) {
        engine::Entity& canvas = engine::Create("Canvas");
        canvas.Add<engine::Canvas>();
        return engine::Copy(*engine::TheAssets().Load<engine::Template>("templates/songs/" + name), &canvas);
    }
    ScrollerController& List(const SongList& songs) {
        ScrollerController& list = *Make("SongList").Get<ScrollerController>();
        Frames();
        list.SetData(SongRowsOf(songs), false);
        Frames();
        return list;
    }
    static Ids OpenRows(const ScrollerController& list) {
        Ids open;
        for (int index = 0; const CellPtr& row : list.Data()) {
            if (dynamic_cast<IExpandData&>(*row).IsExpanded) open.push_back(index);
            ++index;
        }
        return open;
    }
};

}  // namespace

TEST_F(Cards, OneRowIsOpenAtATime) {
    ScrollerController& list = List(Install(500));
    list.ExpandByIndex(2);
    Frames(20);
    list.ExpandByIndex(5);
    Frames(20);
    EXPECT_EQ(OpenRows(list), Ids{5});
    list.ExpandByIndex(5);
    Frames(20);
    EXPECT_EQ(OpenRows(list), Ids{5}) << "an open row stays open";

    list.ExpandByIndex(400);
    Frames(20);
    list.ExpandByIndex(1);
    Frames(20);
    EXPECT_EQ(OpenRows(list), Ids{1}) << "a row out of sight holds up no other";
}

TEST_F(Cards, OnlyThoseInSightExist) {
    ScrollerController& list = List(Install(3000));
    for (int index = 0; index < 3000; index += 97) {
        list.ScrollToIndex(index);
        Frames();
        ASSERT_NE(list.CellAt(index), nullptr);
    }
    EXPECT_LE(list.Owner().GetAllBelow<SongCardUGUI>(engine::Inactive::Include).size(), 14u);
}

TEST_F(Cards, AVideoOpensItsSongOnceHoweverManyCardsShowIt) {
    const SongList songs = Install(3, [](ConfigSongDataItem& song) { song.levelUnlock = -1; });
    List({songs[1], songs[1], songs[2]});
    MessageBus::Instance().Initialize();
    Ids started;
    SongVideoUnlock::Instance().Ask(
        {.song = songs[1], .play = [&](const SongPtr& song) { started.push_back(song->id); }});
    for (int again = 0; again < 2; ++again) {
        MessageBus::Announce({MessageBusType::UnlockSongWithVideo, 2});
        Frames(3);
    }
    EXPECT_EQ(started, Ids{2});
    EXPECT_TRUE(SongUtilities::IsSongUnlock(*songs[1]));
    EXPECT_FALSE(SongUtilities::IsSongUnlock(*songs[2]));
}

TEST_F(Cards, CrownsTakeThePlacesOfStarsFromTheLeft) {
    StarGroupUI& group = *Make("Stars").Get<StarGroupUI>();
    const auto shown = [&](int stars, int crowns) {
        group.SetupStarIcons(stars, crowns);
        std::string icons;
        for (const engine::Ref<StarSongCard>& icon : group._stars) {
            const auto shows = [&](StarStatus status) { return (*icon->_icons.Find(status))->OwnActive(); };
            icons += shows(StarStatus::Crown) ? 'C' : shows(StarStatus::Active) ? '*' : '.';
        }
        return icons;
    };
    EXPECT_EQ(shown(0, 0), "...");
    EXPECT_EQ(shown(2, 0), "**.");
    EXPECT_EQ(shown(3, 1), "C**");
    EXPECT_EQ(shown(3, 3), "CCC");
}
