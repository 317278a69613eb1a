#pragma once
#include "engine/base/Prelude.h"

namespace game {

enum class ShopItemType : int { Lives = 1, Coin = 3, Diamond = 4 };

// Asks for the shop popup (Scenes::ShopPopup), with a notice that says why.
struct OpenShopData {
    static OpenShopData Create(ShopItemType type, std::string notify) { return {type, std::move(notify)}; }
    static OpenShopData Lacking(bool diamonds);  // "not enough" of them, or of tokens

    ShopItemType type = ShopItemType::Diamond;
    std::string notify;
};

}  // namespace game
