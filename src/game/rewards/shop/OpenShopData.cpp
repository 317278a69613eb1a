#include "game/rewards/shop/OpenShopData.h"

#include "game/ui/LocalizationData.h"

namespace game {

OpenShopData OpenShopData::Lacking(bool diamonds) {
    return {diamonds ? ShopItemType::Diamond : ShopItemType::Coin, LocalizationData::Get(diamonds ? "609" : "610")};
}

}  // namespace game
