#pragma once
#include "game/songlists/list/CellData.h"

namespace game {

// What the rows of the home list are made of.
struct HomeRowSources {
    static constexpr const char* kAll = "All";

    std::string tab = kAll;
    SongList songs = {};
    SongList songsOfOtherCountries = {};
    CellPtr songOfTheDay = {};  // its card, or the invitation to choose one
    int songOfTheDayPosition = 2;
    engine::Delegate<bool(const ConfigSongDataItem&)> isSongOfTheDay = {};  // it is not listed a second time
    bool offersSongPack = false;
    std::vector<std::shared_ptr<SongBannerPromotionData>> promotions = {};
    bool hasEventBanner = false;
    bool isScreenLow = false;  // then the song of the day would lie below the first view, and comes before that banner
};

// The header, the songs and the banners between them. Stamps each song with its place.
CellList BuildHomeRows(const HomeRowSources& sources);

// The card of the song race: SongRaceBanner invites, SongRaceProgressBanner is a running race's; Empty for none.
void PlaceSongRaceBanner(CellList& rows, TypeCell banner);

}  // namespace game
