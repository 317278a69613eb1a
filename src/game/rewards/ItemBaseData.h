#pragma once
#include "engine/base/Prelude.h"

namespace game {

// Things that are given to the player.
struct ItemBaseData {
    std::string ItemType;  // "Coin", "Diamond", "Gacha_Key", "Exp", "Unlock_Song", "Unlock_SongPack"
    int Value = 0;
    bool Consumable = false;
    virtual ~ItemBaseData() = default;
};
struct ItemSongData : ItemBaseData {
    std::vector<std::string> SongList;
};
struct ItemSongPackData : ItemSongData {
    explicit ItemSongPackData(std::string type) { ItemType = std::move(type); }
};
struct ItemExpData : ItemSongData {
    bool NeedForce = false;
    bool IsX2 = false;
    std::vector<int> result;
};

// What a level gives.
struct ConfigLevelRewardModel {
    int level = 0, diamond = 0, coin = 0;
    int song = 0;  // 0 for none
    int continue_item = 0;
};

}  // namespace game
