#pragma once
// Numbers that are counted for each song. Unused in the game.
#include "engine/base/types/Type.h"

namespace game {

struct SpecialSongItemData {
    int songId = 0;
    int adsViewed = 0;
    DESCRIBED(SpecialSongItemData, songId, adsViewed)
};
// How many videos were watched for each special song.
struct SpecialSongData {
    std::vector<SpecialSongItemData> specialSongViewed;
    void AddView(int songId) { UpdateView(songId, GetViewItemData(songId) + 1); }
    void UpdateView(int songId, int views);
    int GetViewItemData(int songId) const;
    DESCRIBED(SpecialSongData, specialSongViewed)
};

struct SongEndlessInfo {
    int songId = 0;
    int totalPlay = 0;
    DESCRIBED(SongEndlessInfo, songId, totalPlay)
};
// How often each song was played in the endless mode.
struct ListSongEndlessInfo {
    std::vector<SongEndlessInfo> songEndlessInfos;
    void Add(int songId, int adsWatched);  // one more; the first counts as many as videos were watched for it
    int GetTotalPlay(int songId) const;    // -1 before the first
    DESCRIBED(ListSongEndlessInfo, songEndlessInfos)
};

}  // namespace game
