#include "game/songlists/suggestions/PlayOrder.h"

#include "game/player/PlayerDataService.h"
#include "game/session/loading/SongFile.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {
namespace {

// A number for each song, by the id that saves use.
using Places = std::unordered_map<std::string, std::int64_t>;

// Records are created when a song is won, so the latest one stands last in the profile.
Places WonLastFirst(PlayerDataModel& player) {
    Places places;
    for (const auto& [id, record] : player.SongData()) places[id] = -std::ssize(places);
    return places;
}

std::int64_t At(const Places& places, const ConfigSongDataItem& song) {
    const auto found = places.find(song.GetCorrectSongId());
    return found == places.end() ? 0 : found->second;
}

bool IsInReach(const SongPtr& song) { return SongFile::AreBothInReach(*song); }

}  // namespace

LastPlays::LastPlays() {
    for (const SongHistoryData& play : PlayerDataService::Instance().GetPlayerData().listSongPlayed)
        times_[play.songID > 0 ? std::to_string(play.songID) : play.zrmID] = play.lastTimePlayed;
}

std::int64_t LastPlays::Of(const ConfigSongDataItem& song) const {
    std::int64_t last = At(times_, song);
    if (!song.SubSongs) return last;
    for (const SongPtr& version : *song.SubSongs) last = std::max(last, At(times_, *version));
    return last;
}

SongList InPlayOrder(const SongList& songs) {
    enum Kind { Won, OfLevel, Other };
    using Place = std::tuple<Kind, bool, std::int64_t>;  // in the middle: whether it is locked

    PlayerDataService& service = PlayerDataService::Instance();
    const Places won = WonLastFirst(service.GetPlayerData());
    const LastPlays plays;
    const auto placeOf = [&](const SongPtr& song) -> Place {
        const auto record = service.GetSongData(song.get());
        const bool isWon = record ? record->IsOwned() && !record->played : service.IsSongPurchased(song.get());
        if (isWon) return {Won, false, At(won, *song)};
        const bool isLocked = !SongUtilities::IsSongUnlock(*song);
        return {!record && song->levelUnlock >= 1 ? OfLevel : Other, isLocked, isLocked ? 0 : plays.Of(*song)};
    };

    std::vector<std::pair<Place, SongPtr>> places;  // each song is asked once
    for (const SongPtr& song : songs) places.emplace_back(placeOf(song), song);
    std::ranges::stable_sort(places, {}, &std::pair<Place, SongPtr>::first);
    SongList sorted;
    for (auto& [place, song] : places) sorted.push_back(std::move(song));
    return sorted;
}

SongList InReach(SongList songs) {
    if (std::ranges::any_of(songs, &IsInReach)) std::erase_if(songs, std::not_fn(&IsInReach));
    return songs;
}

SongPtr FirstInReach(const SongList& songs) {
    const auto first = std::ranges::find_if(songs, &IsInReach);
    return first != songs.end() ? *first : songs.empty() ? nullptr : songs.front();
}

}  // namespace game
