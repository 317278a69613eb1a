#pragma once
#include "engine/base/Prelude.h"

namespace engine {
class Entity;
}

namespace game {

class LoadWebImage;
struct ConfigCosmeticsShopModel;
struct ShopData;

// What the player wears from the cosmetic shop, for the play and for analytics.
struct CosmeticShop {
    using Item = std::shared_ptr<ConfigCosmeticsShopModel>;

    static ShopData& Data();
    // What the table no longer has gives way to its first item of that kind.
    static Item EquippedTiles();
    static Item EquippedTheme();
    static Item GiftToCome();  // free for this player, and hidden until it is given; null when there is none
    static void ShowIcon(LoadWebImage& icon, const std::string& address);  // a picture of the game, or one on the web
    static Item& currentSelectedItem();  // chosen last on the shop's screen; remembered for the run

    static std::string ThemeToWear();              // the id of the chosen background; empty when that is the usual one
    static void WearTiles(engine::Entity& theme);  // lays the chosen tile set over those of the play's theme
};

}  // namespace game
