#pragma once
#include "engine/time/Task.h"
#include "game/safemode/kit/midi/SafeModeNoteData.h"
#include "game/safemode/kit/songs/SafeModeSongData.h"
#include "game/safemode/kit/songs/SafeModeUserData.h"

namespace game::safemode {

// What goes from a song card to the play: the chosen song, its recording and its chart. It lasts for the run.
class SafeModeGlobalService {
public:
    static SafeModeSongName& CurrentSongName();
    static engine::Ref<SafeModeSongData> CurrentSongData();
    static void SetCurrentSongData(engine::Ref<SafeModeSongData> data);
    static std::optional<SafeModeMidiData>& CurrentMidiData();
    static std::optional<SafeModeUserData>& CurrentUserData();

    static void Forget();  // the song with its recording, and the chart: the player leaves the game

    // The song becomes the current one. When it cannot be had, the one before stays, and the log says why.
    static engine::Task<bool> LoadSafeModeSongData(SafeModeSongName songName);
};

}  // namespace game::safemode
