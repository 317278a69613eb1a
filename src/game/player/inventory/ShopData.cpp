#include "game/player/inventory/ShopData.h"

#include "game/config/tables/RewardTables.h"
#include "game/player/PlayerDataService.h"

namespace game {
namespace {

void Store(ShopData& shop, int itemId, int progress) {
    const auto entry = std::ranges::find(shop.shopItemProgress, itemId, &ShopItemProgress::itemId);
    if (entry == shop.shopItemProgress.end()) shop.shopItemProgress.push_back({itemId, progress});
    else entry->progressAmount = progress;
    PlayerDataService::Instance().ForceSave(true);
}

constexpr int kGranted = std::numeric_limits<int>::max();

}  // namespace

int ShopData::GetItemProgress(int itemId) const {
    const auto entry = std::ranges::find(shopItemProgress, itemId, &ShopItemProgress::itemId);
    return entry == shopItemProgress.end() ? 0 : entry->progressAmount;
}

bool ShopData::IsUnlocked(const ConfigCosmeticsShopModel& item) const {
    return GetItemProgress(item.id) >= item.amount;
}

float ShopData::GetProgressInPercentage(const ConfigCosmeticsShopModel& item) const {
    const std::int64_t progress = GetItemProgress(item.id);
    if (progress <= 0 || item.amount <= 0) return 0;
    const std::int64_t tenths = progress * 10 / item.amount;
    return static_cast<float>(tenths) / 10;
}

void ShopData::UpdateProgressAd(int itemId) {
    Store(*this, itemId, std::min(GetItemProgress(itemId), kGranted - 1) + 1);
}
void ShopData::ForceFullUnlock(int itemId) { Store(*this, itemId, kGranted); }

}  // namespace game
