/*
 * Holds a version number for each piece of configuration, so that the pieces can be renewed one at
 * a time instead of all together. The numbers are independent of one another, and the struct
 * compares nothing itself.
 */
#pragma once
#include "engine/base/types/Type.h"

namespace game {

// How new each piece of configuration is.
struct GameVersionModel {
    // A model made without data has every version at 1, so 1 is the starting point for each piece.
    int config = 1;  // GameConfigModel
    int localization = 1;
    int ConfigSongData_Version = 1;
    int ConfigSongDataKid_Version = 1;
    int ConfigUserLevel_Version = 1;
    int ConfigCosmeticShop_version = 1;
    int ConfigGacha_version = 1;
    int ConfigLevelReward_version = 1;
    int ConfigDailyReward_version = 1;
    int ConfigUserSongPack_Version = 1;
    int ConfigKidSongPack_Version = 1;
    int ConfigSpecialSong_Version = 1;
    int ConfigGenreSong_Version = 1;
    int ConfigOnlineSong_Version = 1;
    int ConfigArtistDiscovery_Version = 1;
    int ConfigSongShard_Version = 1;
    int ConfigKidModeAvatar_Version = 1;
    int ConfigTutorialSongList_Version = 1;

    // The fields are described under their own names, so the mixed endings _Version and _version
    // are part of the data's format and have to stay as they are.
    DESCRIBED(GameVersionModel, config, localization, ConfigSongData_Version, ConfigSongDataKid_Version,
              ConfigUserLevel_Version, ConfigCosmeticShop_version, ConfigGacha_version, ConfigLevelReward_version,
              ConfigDailyReward_version, ConfigUserSongPack_Version, ConfigKidSongPack_Version,
              ConfigSpecialSong_Version, ConfigGenreSong_Version, ConfigOnlineSong_Version,
              ConfigArtistDiscovery_Version, ConfigSongShard_Version, ConfigKidModeAvatar_Version,
              ConfigTutorialSongList_Version)
};

}  // namespace game
