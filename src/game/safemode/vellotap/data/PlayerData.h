#pragma once
#include "engine/base/types/Type.h"

namespace game::vellotap {

// The player's progress, saved under the names of its fields.
struct PlayerData {
    int Currency = 0;
    int Config_Selected = 0;
    std::string Config_Characters;
    int Game_LevelCount = 0, Game_Revive = 0, Game_Retry = 0, Game_PlayCount = 0, Game_PerfectCount = 0;
    int SongUnlockCount = 0, LevelCount = 0, LevelCountPre = 0, StarCount = 0, XpCount = 0, BattleWin = 0;
    int BattleLose = 0;
    std::string CurrentSong, CurrentDownloadSong, UserName;
    int Gacha_TimesChestOpen = 0, Gacha_TotalKeyGacha = 0;
    float SessionDuration = 0;
    int SessionID = 0;
    std::string FirstVisitedGame, Social_FBID, Social_FullName;
    int Social_AuthTypeLogined = 0;
    bool Social_BonusLogin = true, Social_BonusSharing = true;
    bool ItemSavingFixed = false;
    int NumSongGrab = 0;
    std::string FavoriteList;
    bool TutorialComplete = false;
    bool IsDoneTutorial = false;  // the lesson has been played to its end
    std::map<std::string, std::string> dictionary;
    std::vector<std::string> listSongPlayed;  // ids

    bool HasPlayed(const std::string& song) const {
        return std::ranges::find(listSongPlayed, song) != listSongPlayed.end();
    }
    static void Load(PlayerData& slot);
    void Save() const;
    DESCRIBED(PlayerData, Currency, Config_Selected, Config_Characters, Game_LevelCount, Game_Revive, Game_Retry,
              Game_PlayCount, Game_PerfectCount, SongUnlockCount, LevelCount, LevelCountPre, StarCount, XpCount,
              BattleWin, BattleLose, CurrentSong, CurrentDownloadSong, UserName, Gacha_TimesChestOpen,
              Gacha_TotalKeyGacha, SessionDuration, SessionID, FirstVisitedGame, Social_FBID, Social_FullName,
              Social_AuthTypeLogined, Social_BonusLogin, Social_BonusSharing, ItemSavingFixed, NumSongGrab,
              FavoriteList, TutorialComplete, IsDoneTutorial, dictionary, listSongPlayed)
};

}  // namespace game::vellotap
