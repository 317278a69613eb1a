#pragma once
// Option data of some A/B tests, as remote configuration carries it. Unused in the game.
#include "engine/base/types/Type.h"

namespace game {

struct ABModelData {
    std::string id;
    DESCRIBED(ABModelData, id)
};

// What a song with vocals does when it begins anew; each group is one option.
struct AB_VocalSongConfig : ABModelData {
    int op1_max_loop = 3;
    int op2_max_loop = 3;
    float op2_speed_add = 0.5f;
    int op3_max_loop = 5;
    float op3_loop_master_1st = 1.75f, op3_loop_master_2nd = 2;
    float op4_loop_speed = 1.25f, op4_end_position = 0.25f, op4_move_time = 10;
    float op5_loop_speed = 2, op5_end_position = 0.25f, op5_move_time = 10;
    DESCRIBED(AB_VocalSongConfig, op1_max_loop, op2_max_loop, op2_speed_add, op3_max_loop, op3_loop_master_1st,
              op3_loop_master_2nd, op4_loop_speed, op4_end_position, op4_move_time, op5_loop_speed, op5_end_position,
              op5_move_time)
};
struct AB_UpdateReviveScreen : ABModelData {
    int op0_default = -1;
    int op1_anim_progress_bar = 0;
    DESCRIBED(AB_UpdateReviveScreen, op0_default, op1_anim_progress_bar)
};
struct AB_Rating : ABModelData {
    int minStar = 4;
    DESCRIBED(AB_Rating, minStar)
};

// The member `configDataABTest` of the remote game configuration.
struct ABConfigData {
    std::shared_ptr<AB_VocalSongConfig> vocalSong;
    std::shared_ptr<AB_UpdateReviveScreen> reviveScreen;
    std::shared_ptr<AB_Rating> ratingFlow;

    const ABModelData* GetABData(std::string_view id) const;  // null when none has that id
    DESCRIBED(ABConfigData, vocalSong, reviveScreen, ratingFlow)
};

// Songs with red tiles: an address, and settings of the form "LEVEL:VALUE".
struct AbTestRedTileData {
    std::string songDataUrl;
    std::vector<std::string> config;

    std::vector<std::string> Config() const;  // the highest level first
    DESCRIBED(AbTestRedTileData, songDataUrl, config)
};

}  // namespace game
