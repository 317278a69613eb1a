/*
 * Holds the settings of safe mode: which parts of the screens are enabled, which small games are
 * offered, and where the song list and metadata are found. The switches start false and the list
 * of games starts empty.
 */
#pragma once
// The small games that take the place of the whole game in safe mode.
#include "game/config/features/IFeatureConfig.h"

namespace game {

// A new game needs its entry here and in DESCRIBED_ENUM below, which names the values for the type
// description.
enum class SafeModeSpamBypassType : int {
    None = 0,
    Vellotap = 1,
    Quillarc = 2,
    Lanes = 3,
    Sableclash = 4,
    Merrowin = 5,
    Nibbitt = 6,
    Tamborel = 7,
    Tabbyfray = 8,
};
DESCRIBED_ENUM(SafeModeSpamBypassType, None, Vellotap, Quillarc, Lanes, Sableclash, Merrowin, Nibbitt, Tamborel,
               Tabbyfray)

struct SafeModeConfig {
    std::string SongListURL;
    bool HomeEnable = false;
    bool BattleEnable = false;
    bool LeaderBoardEnable = false;
    bool HeaderProfileEnable = false;
    bool CategoryBarEnable = false;
    bool HideLoadingBarText = false;
    bool SkipResultScreen = false;
    bool GameModeSelectionEnable = false;
    // A list, so several games can be offered together, in a given order; None is a value like the
    // others and differs from an empty list.
    std::vector<SafeModeSpamBypassType> SpamBypassType;  // the games offered
    std::string SafeModeTheme;
    std::string MetaDataURL;
    DESCRIBED(SafeModeConfig, SongListURL, HomeEnable, BattleEnable, LeaderBoardEnable, HeaderProfileEnable,
              CategoryBarEnable, HideLoadingBarText, SkipResultScreen, GameModeSelectionEnable, SpamBypassType,
              SafeModeTheme, MetaDataURL)
};

}  // namespace game
