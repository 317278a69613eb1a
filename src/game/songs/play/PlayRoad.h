#pragma once
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// The steps between a tap and a play that cards, tiles and SongPlayService share.
struct PlayRoad {
    static bool NeedsVideo(const ConfigSongDataItem& song);           // it is locked, and a video opens it
    static bool WaitsForPack(const ConfigSongDataItem& song);         // only the free pack that it is in opens it
    static bool HasDifficultyChoice(const ConfigSongDataItem& song);  // it has harder versions, and three stars
    static void OpenDifficultyChooser(const SongPtr& song, int tempPos,
                                      engine::Delegate<void(const SongPtr&)> onChosen);

    static bool NeedsApproval();  // a tester chooses the song's files first
    static void AfterApproval(const ConfigSongDataItem& song, std::function<void()> play);  // at once where none is due

    static void GiveFreeSong(const ConfigSongDataItem& song);  // in the tutorial the song becomes the player's
    static void SetLocation(int tempPos);                      // for analytics; the tutorial has none
    static void LogClick(const ConfigSongDataItem& song);      // a failure is logged and stops nothing
};

}  // namespace game
