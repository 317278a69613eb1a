#pragma once
#include "engine/base/types/Type.h"

namespace game {

struct ConfigCosmeticsShopModel;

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

    int GetItemProgress(int itemId) const;  // 0 without an entry
    bool IsUnlocked(const ConfigCosmeticsShopModel& item) const;
    float GetProgressInPercentage(const ConfigCosmeticsShopModel& item) const;  // in whole tenths; 1 is all
    // Both save the profile at once.
    void UpdateProgressAd(int itemId);
    void ForceFullUnlock(int itemId);
    DESCRIBED(ShopData, currentTileId, currentThemeId, shopItemProgress)
};

}  // namespace game
