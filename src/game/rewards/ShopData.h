#pragma once
#include "engine/base/types/Type.h"

namespace game {

struct ShopItemProgress {
    int itemId = 0;
    int progressAmount = 0;  // videos watched for it
    DESCRIBED(ShopItemProgress, itemId, progressAmount)
};

// What the player has chosen in the cosmetic shop, and is on the way to.
struct ShopData {
    int currentTileId = 101;
    int currentThemeId = 201;
    std::vector<ShopItemProgress> shopItemProgress;
    DESCRIBED(ShopData, currentTileId, currentThemeId, shopItemProgress)
};

}  // namespace game
