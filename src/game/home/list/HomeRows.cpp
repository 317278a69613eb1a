#include "game/home/list/HomeRows.h"

#include "game/config/features/SongFeatures.h"

namespace game {

namespace {

constexpr std::ptrdiff_t kSongPackPlace = 5, kEventBannerPlace = 3, kRaceProgressPlace = 1, kRaceInvitationPlace = 4;

void InsertOrAppend(CellList& rows, std::ptrdiff_t place, CellPtr row) {
    rows.insert(rows.begin() + std::min(place, std::ssize(rows)), std::move(row));
}

// Songs that are passed over count towards the place of the song of the day, too. A shorter list ends with it.
CellList SongRows(const HomeRowSources& sources) {
    const bool isForAll = sources.tab == HomeRowSources::kAll || sources.tab == "Suggested";
    CellPtr songOfTheDay = isForAll ? sources.songOfTheDay : nullptr;
    CellList rows;
    int position = 0, number = 1;
    for (const SongPtr& song : sources.songs) {
        if (song && songOfTheDay && position == sources.songOfTheDayPosition) {
            rows.push_back(std::exchange(songOfTheDay, nullptr));
            ++position;
        }
        if (song && !(sources.isSongOfTheDay && sources.isSongOfTheDay(*song))) {
            song->indexSong = number++;
            song->indexInList = position;
            rows.push_back(std::make_shared<DataCellSong>(song));
        }
        ++position;
    }
    if (songOfTheDay) rows.push_back(std::move(songOfTheDay));
    return rows;
}

void AddOffers(CellList& rows, const HomeRowSources& sources) {
    if (sources.offersSongPack && std::ssize(rows) > kSongPackPlace) {
        InsertOrAppend(rows, kSongPackPlace, std::make_shared<DataCellSong>(nullptr, TypeCell::SongPackRewardBanner));
    }
    for (const auto& promotion : sources.promotions) {
        if (promotion->Position < 0 || promotion->Position > std::ssize(rows)) continue;
        auto banner = std::make_shared<DataSongBannerPromotion>();
        banner->songBannerPromotionData = promotion;
        InsertOrAppend(rows, promotion->Position, std::move(banner));
    }
}

}  // namespace

CellList BuildHomeRows(const HomeRowSources& sources) {
    const bool isAll = sources.tab == HomeRowSources::kAll;
    CellList rows = SongRows(sources);
    if (isAll) AddOffers(rows, sources);
    for (const SongPtr& song : sources.songsOfOtherCountries) {
        if (isAll || std::ranges::count(song->SongGenres(), sources.tab) > 0)
            rows.push_back(std::make_shared<DataCellSong>(song));
    }
    InsertOrAppend(rows, 0, std::make_shared<BaseCellData>(TypeCell::Header));
    if (sources.hasEventBanner) {
        const bool givesWay = sources.isScreenLow && sources.songOfTheDay && std::ssize(rows) > kEventBannerPlace &&
                              rows[kEventBannerPlace] == sources.songOfTheDay;
        InsertOrAppend(rows, kEventBannerPlace + (givesWay ? 1 : 0),
                       std::make_shared<BaseCellData>(TypeCell::EventBannerContent));
    }
    return rows;
}

void PlaceSongRaceBanner(CellList& rows, TypeCell banner) {
    std::erase_if(rows, [](const CellPtr& row) {
        return row->Type == TypeCell::SongRaceBanner || row->Type == TypeCell::SongRaceProgressBanner;
    });
    if (banner == TypeCell::Empty) return;
    const bool isRunning = banner == TypeCell::SongRaceProgressBanner;
    InsertOrAppend(rows, isRunning ? kRaceProgressPlace : kRaceInvitationPlace,
                   std::make_shared<DataCellSong>(nullptr, banner));
}

}  // namespace game
