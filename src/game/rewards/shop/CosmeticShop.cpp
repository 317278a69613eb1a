#include "game/rewards/shop/CosmeticShop.h"

#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/tables/RewardTables.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/ShopData.h"
#include "game/ui/images/LoadWebImage.h"

namespace game {
namespace {

engine::PerRun<CosmeticShop::Item> selected;

CosmeticShop::Item Among(const ConfigCosmeticsShop::Records& items, int id, int type) {
    const auto found = std::ranges::find(items, id, &ConfigCosmeticsShopModel::id);
    if (found != items.end()) return *found;
    return items.empty() ? std::make_shared<ConfigCosmeticsShopModel>(ConfigCosmeticsShopModel::Default(type))
                         : items.front();
}

std::string LookOf(const CosmeticShop::Item& item) {
    return ABTestManager::EnableCosmeticShop() && item->urlData != "default" ? item->urlData : "";
}

}  // namespace

ShopData& CosmeticShop::Data() { return PlayerDataService::Instance().GetPlayerData().ShopData(); }
CosmeticShop::Item CosmeticShop::EquippedTiles() {
    return Among(ConfigManager::Instance().CosmeticsShop->TileSets(), Data().currentTileId, 0);
}
CosmeticShop::Item CosmeticShop::EquippedTheme() {
    return Among(ConfigManager::Instance().CosmeticsShop->Themes(), Data().currentThemeId, 1);
}
CosmeticShop::Item& CosmeticShop::currentSelectedItem() { return *selected; }

CosmeticShop::Item CosmeticShop::GiftToCome() {
    const ABCosmeticShop test = ABTestManager::CosmeticShop();
    for (const int id : {test.idRewardTile, test.idRewardTheme}) {
        const Item item = id != 0 ? ConfigManager::Instance().CosmeticsShop->GetCosmeticById(id) : nullptr;
        if (item && item->currencyType == "free" && !Data().IsUnlocked(*item)) return item;
    }
    return nullptr;
}

std::string CosmeticShop::ThemeToWear() { return LookOf(EquippedTheme()); }

void CosmeticShop::WearTiles(engine::Entity& theme) {
    const std::string look = LookOf(EquippedTiles());
    const auto skin =
        look.empty() ? nullptr : engine::TheAssets().Load<engine::Template>("templates/shop/tilesets/" + look);
    if (!skin) return;
    engine::Copy(*skin, &theme);
    engine::TheAssets().Release(*skin);
}

void CosmeticShop::ShowIcon(LoadWebImage& icon, const std::string& address) {
    if (address.starts_with("pictures/")) icon.img->sprite = engine::TheAssets().Load<engine::Sprite>(address);
    else icon.ForceUpdateImgUrl(address);
}

}  // namespace game
