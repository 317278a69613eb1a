#pragma once
// Parts of the remote game configuration that steer a play, its failure and its end.
#include "engine/base/types/Type.h"

namespace game {

struct TutorialFlowConfig {
    bool genreSelect = true;
    bool newSong1m = true;
    bool phases = false;
    bool freeRecmd = true;
    bool skipTutorial = false;
    bool freeRevive = true;
    int resultScreen = 1;
    bool NeedRearrange() const { return genreSelect || freeRecmd; }
    DESCRIBED(TutorialFlowConfig, genreSelect, newSong1m, phases, freeRecmd, skipTutorial, freeRevive, resultScreen)
};
struct TutorialSongList {
    int id = 0;
    std::string name;
    std::vector<int> song_ids;
    DESCRIBED(TutorialSongList, id, name, song_ids)
};

struct RevivePackageConfig {
    std::string type;
    int song_fail_count = 2;
    int revive_count = 2;
    bool for_revive_user = false;
    DESCRIBED(RevivePackageConfig, type, song_fail_count, revive_count, for_revive_user)
};
struct ReviveTutorialConfig {
    bool enable = true;
    int freeReviveAmount = 0;
    DESCRIBED(ReviveTutorialConfig, enable, freeReviveAmount)
};
struct RestartReviveConfig {
    bool enable = false;
    int revive_count_per_song_start = 0;
    DESCRIBED(RestartReviveConfig, enable, revive_count_per_song_start)
};
struct ReviveUIConfig {
    std::string color;
    bool overlay = false;
    bool tap_hint = false;
    bool new_ui = false;
    DESCRIBED(ReviveUIConfig, color, overlay, tap_hint, new_ui)
};
struct ReviveUI {
    bool IsGreenColor = false;
    bool IsOverlay = false;
    bool IsShowTapHint = false;
    bool IsNewUI = false;
};

struct EndLoopBonusConfig {
    bool enable = false;
    std::string bonus_type = "diamond";
    int number = 0;
    DESCRIBED(EndLoopBonusConfig, enable, bonus_type, number)
};
struct HighValueUserConfig {
    bool isActive = false;
    int minDiamond = 500;
    DESCRIBED(HighValueUserConfig, isActive, minDiamond)
};
struct RatingModel {
    int first_show = 1;     // songs started before the first offer to rate the game
    int re_open_after = 2;  // songs started between two offers
    DESCRIBED(RatingModel, first_show, re_open_after)
};

}  // namespace game
