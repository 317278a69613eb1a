#pragma once
#include "engine/base/Type.h"

namespace game {

// Constants of the game that a file of its own may change.
struct GameConfigModel {
    bool IS_SERVER_TIME = true;
    float COFF_UPDATE_TIME_SERVER = 60;  // seconds until the server is asked for its time again
    int REWARD_FIRST_TIME_LOGIN = 10;
    bool ENABLE_REMOVE_OLDSONGS = false;  // results of songs that left the catalogue are forgotten
    // How far from the perfect line a tile's middle may be for each judgement, in tile heights.
    float FACTOR_PERFECT = 0.3f;
    float FACTOR_GREAT = 0.5f;
    float FACTOR_GOOD = 0.75f;
    DESCRIBED(GameConfigModel, FACTOR_PERFECT, FACTOR_GREAT, FACTOR_GOOD, IS_SERVER_TIME, COFF_UPDATE_TIME_SERVER,
              REWARD_FIRST_TIME_LOGIN, ENABLE_REMOVE_OLDSONGS)
};

}  // namespace game
