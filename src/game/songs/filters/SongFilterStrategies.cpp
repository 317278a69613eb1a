/*
 * Builds the song lists behind the tabs from the song table and the player's records. The default
 * filter asks the table each time, while the caching ones run Find once and keep the result until
 * ClearCache. Suggested and Your Song share one way of sorting: Places ranks the player's records
 * by a number, and SortBy brings the songs into that ranking.
 */
#include "game/songs/filters/SongFilterStrategies.h"

#include "game/config/ConfigManager.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

// Counted from 0, so the song comes third.
constexpr std::size_t kPlaceOfSongOfTheDay = 2;

using Records = std::vector<std::shared_ptr<PlayerSongModel>>;

// The player's records by what was reached in them, and by song the place among them.
template <class Reached>
std::unordered_map<int, std::size_t> Places(Reached reached) {
    // The sorting is done on a copy, so the player's own list keeps its order.
    Records records = PlayerDataService::Instance().GetPlayerData().PlayerSongs();
    std::ranges::stable_sort(records, {}, reached);
    std::unordered_map<int, std::size_t> places;
    // A song with several records keeps its first, lowest place, and places have no gaps: ids 7,
    // 3, 7 give 7 place 0 and 3 place 1.
    for (const auto& record : records) places.try_emplace(record->id, places.size());
    return places;
}

void SortBy(SongList& songs, const std::unordered_map<int, std::size_t>& places) {
    std::ranges::stable_sort(songs, {}, [&](const SongPtr& song) {
        const auto found = places.find(song->id);
        // Songs without a record rank behind all places; the stable sort leaves them in table
        // order.
        return found == places.end() ? places.size() : found->second;
    });
}

}  // namespace

SongList DefaultSongFilterStrategy::GetSongConfigs(const SongFilterContext& context) {
    const auto& songs = ConfigManager::Instance().configSongData();
    return songs ? songs->GetSongListFilter2(context.Key.empty() ? "All" : context.Key) : SongList();
}

SongList CachingSongFilter::GetSongConfigs(const SongFilterContext& context) {
    // An empty result counts as not cached, so it is looked for again at the next call.
    if (cachedResult_.empty() && context.ConfigSongData) cachedResult_ = Find(*context.ConfigSongData);
    return cachedResult_;
}

SongList SuggestedSongFilterStrategy::Find(const ConfigSongData& songs) const {
    const auto star = [](const auto& record) { return record->star; };
    std::unordered_set<int> reached;
    for (const auto& record : PlayerDataService::Instance().GetPlayerData().PlayerSongs()) {
        // One record with a star is enough to take the song out, even if it has others without.
        if (record->star > 0) reached.insert(record->id);
    }
    SongList list = songs.records;
    std::erase_if(list, [&](const SongPtr& song) { return reached.contains(song->id); });
    // The tried songs left here tie at no stars, so they follow the order of the player's records;
    // untried ones come after.
    SortBy(list, Places(star));

    const std::optional<SongIds> today = GlobalService::Instance().songOfTheDayID();
    const SongPtr song = today ? songs.GetSongDataItemById(today->first, today->second) : nullptr;
    if (song) {
        // Taken out first so that it is not listed twice. It comes from the whole table, so it is
        // shown even when it has stars already.
        RemoveSong(list, *song);
        // A shorter list puts it at the end: with one other song the place is 1, with none it is
        // 0.
        const std::size_t place = std::min(kPlaceOfSongOfTheDay, list.size());
        list.insert(list.begin() + static_cast<std::ptrdiff_t>(place), song);
    }
    return list;
}

SongList YourSongFilterStrategy::Find(const ConfigSongData& songs) const {
    // Lowest sum first: 2 stars without a crown (2) come before 3 stars with one crown (4).
    const auto places = Places([](const auto& record) { return record->star + record->crown; });
    SongList list = songs.records;
    std::erase_if(list, [&](const SongPtr& song) { return !places.contains(song->id); });
    SortBy(list, places);
    return list;
}

}  // namespace game
