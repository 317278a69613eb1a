#pragma once
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// The steps between a tap and a play that cards, tiles and SongPlayService share.
struct PlayRoad {
    static bool NeedsVideo(const ConfigSongDataItem& song);           // it is locked, and a video opens it
    static bool HasDifficultyChoice(const ConfigSongDataItem& song);  // it has harder versions, and three stars
    static void OpenDifficultyChooser(const SongPtr& song, int tempPos,
                                      engine::Delegate<void(const SongPtr&)> onChosen);

    static bool NeedsApproval();  // a tester chooses the song's files first
    static void OpenApproval(const ConfigSongDataItem& song, std::function<void()> play);

    static void LogClick(const ConfigSongDataItem& song);  // a failure is logged and stops nothing
};

}  // namespace game
