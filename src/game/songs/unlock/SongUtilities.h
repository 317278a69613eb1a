#pragma once
#include "game/songs/ConfigSongDataItem.h"

namespace game {

class SignalBus;

// Whether a song may be played now, and how that changes.
struct SongUtilities {
    static bool IsSongUnlock(const ConfigSongDataItem& song);
    // Gives the song to the player and saves that at once. An UNLOCK_METHOD, and a word for analytics; a song that is
    // the player's already keeps those it has.
    static void UnlockSong(const ConfigSongDataItem& song, int unlockMethodType, const std::string& unlockMethod,
                           SignalBus* signalBus = nullptr);
    static bool IsOwnedByPlayer(const ConfigSongDataItem& song);
    // Any locked song of that difficulty, by the id saves know it by; empty when there is none.
    static std::string GetRandomUnlockableSongIdByDifficulty(std::string_view difficulty,
                                                             const std::set<std::string>& excludedSongIds = {});
    // Its cover, or that of its genre.
    static std::string GetCoverImageUrl(ConfigSongDataItem& song);
};

}  // namespace game
