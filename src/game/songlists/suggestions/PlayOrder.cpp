#include "game/songlists/suggestions/PlayOrder.h"

#include "game/player/PlayerDataService.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {
namespace {

// By songs as saves know them.
using Places = std::unordered_map<std::string, std::int64_t>;

// The record of a song is made when it is won.
Places WonLastFirst(PlayerDataModel& player) {
    Places places;
    for (const auto& [id, record] : player.SongData()) places[id] = -std::ssize(places);
    return places;
}

Places LastPlays(const PlayerDataModel& player) {
    Places times;
    for (const SongHistoryData& play : player.listSongPlayed)
        times[play.songID > 0 ? std::to_string(play.songID) : play.zrmID] = play.lastTimePlayed;
    return times;
}

std::int64_t At(const Places& places, const ConfigSongDataItem& song) {
    const auto found = places.find(song.GetCorrectSongId());
    return found == places.end() ? 0 : found->second;
}

// Also in another version. 0: never, or longer ago than is remembered.
std::int64_t LastPlay(const Places& plays, const ConfigSongDataItem& song) {
    std::int64_t last = At(plays, song);
    if (!song.SubSongs) return last;
    for (const SongPtr& version : *song.SubSongs) last = std::max(last, At(plays, *version));
    return last;
}

}  // namespace

SongList InPlayOrder(const SongList& songs) {
    enum Kind { Won, OfLevel, Other };
    using Place = std::tuple<Kind, bool, std::int64_t>;  // in the middle: whether it is locked

    PlayerDataService& service = PlayerDataService::Instance();
    const Places won = WonLastFirst(service.GetPlayerData()), plays = LastPlays(service.GetPlayerData());
    const auto placeOf = [&](const SongPtr& song) -> Place {
        const auto record = service.GetSongData(song.get());
        const bool isWon = record ? record->IsOwned() && !record->played : service.IsSongPurchased(song.get());
        if (isWon) return {Won, false, At(won, *song)};
        const bool isLocked = !SongUtilities::IsSongUnlock(*song);
        return {!record && song->levelUnlock >= 1 ? OfLevel : Other, isLocked, isLocked ? 0 : LastPlay(plays, *song)};
    };

    std::vector<std::pair<Place, SongPtr>> places;  // each song is asked once
    for (const SongPtr& song : songs) places.emplace_back(placeOf(song), song);
    std::ranges::stable_sort(places, {}, &std::pair<Place, SongPtr>::first);
    SongList sorted;
    for (auto& [place, song] : places) sorted.push_back(std::move(song));
    return sorted;
}

}  // namespace game
