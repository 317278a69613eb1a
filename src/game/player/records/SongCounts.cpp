/*
 * Keeps counts for songs in plain lists, searched from the front by song id; updating through the
 * lookup first keeps each song to one entry.
 */
#include "game/player/records/SongCounts.h"

namespace game {
namespace {

template <class Entries>
auto* EntryOf(Entries& entries, int songId) {
    const auto found = std::ranges::find_if(entries, [songId](const auto& entry) { return entry.songId == songId; });
    // Points into the list, so it must not be used after a push_back.
    return found == entries.end() ? nullptr : &*found;
}

}  // namespace

void SpecialSongData::UpdateView(int songId, int views) {
    if (auto* entry = EntryOf(specialSongViewed, songId)) entry->adsViewed = views;
    else specialSongViewed.push_back({songId, views});
}
int SpecialSongData::GetViewItemData(int songId) const {
    const auto* entry = EntryOf(specialSongViewed, songId);
    return entry ? entry->adsViewed : 0;
}

void ListSongEndlessInfo::Add(int songId, int adsWatched) {
    // For a song already listed only the plays go up; adsWatched is ignored.
    if (auto* entry = EntryOf(songEndlessInfos, songId)) ++entry->totalPlay;
    else songEndlessInfos.push_back({songId, adsWatched});
}
int ListSongEndlessInfo::GetTotalPlay(int songId) const {
    const auto* entry = EntryOf(songEndlessInfos, songId);
    // Here -1 tells an unlisted song from one with a count.
    return entry ? entry->totalPlay : -1;
}

}  // namespace game
