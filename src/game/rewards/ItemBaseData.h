#pragma once
#include "engine/base/Prelude.h"

namespace game {

struct ItemType {
    static constexpr const char* DIAMOND = "Diamond";
    static constexpr const char* COIN = "Coin";
    static constexpr const char* LIFE = "Life";
    static constexpr const char* GACHA_KEY = "Gacha_Key";
    static constexpr const char* EXP = "Exp";
    static constexpr const char* EXP_MULTI = "Exp_Multi";
    static constexpr const char* UNLOCK_SONG = "Unlock_Song";
    static constexpr const char* UNLOCK_SONGPACK = "Unlock_SongPack";
};

// Things that are given to the player.
struct ItemBaseData {
    explicit ItemBaseData(std::string type) : ItemType(std::move(type)) {}
    virtual ~ItemBaseData() = default;
    std::string ItemType;
    int Value = 0;            // how many; of a pack, its id
    bool Consumable = false;  // not given again when a purchase is restored
};
struct ItemSongData : ItemBaseData {
    using ItemBaseData::ItemBaseData;
    std::vector<std::string> SongList;
};
struct ItemSongPackData : ItemSongData {
    using ItemSongData::ItemSongData;
};
struct ItemExpData : ItemBaseData {
    using ItemBaseData::ItemBaseData;
    bool NeedForce = false;
    bool IsX2 = false;
    std::vector<int> result;
};

}  // namespace game
