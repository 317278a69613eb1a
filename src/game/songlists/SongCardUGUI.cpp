#include "game/songlists/SongCardUGUI.h"

#include "game/player/PlayerDataService.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {

bool SongCardUGUI::CheckSongUnlock(const ConfigSongDataItem& song) { return SongUtilities::IsSongUnlock(song); }

void SongCardUGUI::UnlockSong(const ConfigSongDataItem& song) {
    PlayerDataService& player = PlayerDataService::Instance();
    if (!player.GetSongData(&song)) player.GetPlayerData().SetSongData(song, true, UNLOCK_METHOD::NORMAL);
    player.ForceSave(true);
}

}  // namespace game
