// The cosmetic shop's tab: tile sets and backgrounds, a live preview, and the video that unlocks them.
#include <fmt/format.h>

#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/FeatureTrackers.h"
#include "game/config/ConfigManager.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/ShopData.h"
#include "game/rewards/shop/CosmeticShop.h"
#include "game/rewards/shop/ShopItem.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/popups/Dialog.h"

namespace game {
namespace {

using Item = CosmeticShop::Item;

}  // namespace

// The screen. Choosing what is unlocked equips it at once.
class UGUI_Shop : public engine::Component {
public:
    // One kind of item.
    struct Shelf {
        engine::Ref<engine::Toggle> tab;
        engine::Ref<engine::Entity> list, stage;  // parents of its cells, and of its preview
        std::string previews;                     // the folder of their templates
        Item selected = {}, previewed = {};
        DESCRIBED(Shelf, tab, list, stage, previews)
    };

    Shelf tiles, themes;
    engine::Ref<engine::Entity> shopItemPrefab, btnAd, loadingObj;
    engine::Ref<engine::Label> btnAdText;

    void OnShopTabToggled() { OnShopItemSelected(tiles.tab->IsOn() ? tiles.selected : themes.selected); }
    void ButtonAd_OnClick() {
        askedFor_ = CosmeticShop::currentSelectedItem();
        if (!askedFor_) return;
        AdHelper::ShowRewardedVideoAds(
            askedFor_->type == 1 ? TypeReward::ShopItem_Background : TypeReward::ShopItem_Tile, "Shop", "shop");
    }
    DESCRIBED(UGUI_Shop, tiles, themes, shopItemPrefab, btnAd, loadingObj, btnAdText, OnShopTabToggled,
              ButtonAd_OnClick)

private:
    Shelf& ShelfOf(const Item& item) { return item->type == 0 ? tiles : themes; }

    void OnCreated() override {
        messages_.Add(MessageBusType::ShopItem, {this, &UGUI_Shop::OnAdWatched});
        messages_.Add(MessageBusType::UnlockFreeCosmetic, {this, &UGUI_Shop::OnUnlockReward});
        messages_.Add(MessageBusType::PlayerDataSyncFinished, {*this, [this](const Message&) { SetCurrentEquip(); }});
    }
    void OnEnabled() override { Start(OpenNextFrame()); }
    engine::Routine OpenNextFrame() {  // its toggles are in their group by then
        co_await engine::EndOfFrame();
        SetCurrentEquip();
    }

    void GenerateShopItems(const Shelf& shelf, const ConfigCosmeticsShop::Records& items) {
        auto item = items.begin();
        for (ShopItem* cell : FillWithCells<ShopItem>(*shelf.list, *shopItemPrefab, items.size())) {
            cell->Init(*item++, {this, &UGUI_Shop::OnShopItemSelected});
        }
    }
    void SetCurrentEquip() {
        GenerateShopItems(tiles, ConfigManager::Instance().CosmeticsShop->TileSets());
        GenerateShopItems(themes, ConfigManager::Instance().CosmeticsShop->Themes());
        tiles.selected = CosmeticShop::EquippedTiles();
        themes.selected = CosmeticShop::EquippedTheme();
        OnShopItemSelected(themes.selected);
        tiles.tab->Set(true);
        OnShopItemSelected(tiles.selected);
    }

    void OnShopItemSelected(const Item& model) {
        if (!model) return;
        Shelf& shelf = ShelfOf(model);
        CosmeticShop::currentSelectedItem() = shelf.selected = model;
        if (std::exchange(shelf.previewed, model) != model) ShowPreview(model);
        DisplayMainButton(*model);
        const Item equipped = model->type == 0 ? CosmeticShop::EquippedTiles() : CosmeticShop::EquippedTheme();
        for (const ShopItem* cell : shelf.list->GetAllBelow<ShopItem>(engine::Inactive::Include))
            cell->SetStatus(model, equipped);
    }

    engine::Task<> ShowPreview(Item model) {
        Shelf& shelf = ShelfOf(model);
        loadingObj->SetActive(true);
        const auto preview =
            co_await engine::TheAssets().LoadLater<engine::Template>(shelf.previews + model->urlPreview);
        if (shelf.previewed == model) {  // a later choice has its own
            for (engine::Entity* old : shelf.stage->Children()) engine::Destroy(*old);
            if (preview) engine::Copy(*preview, shelf.stage.Get());
            loadingObj->SetActive(false);
        }
        if (preview) engine::TheAssets().Release(*preview);
    }

    void DisplayMainButton(const ConfigCosmeticsShopModel& model) {
        const ShopData& data = CosmeticShop::Data();
        const bool isOpen = data.IsUnlocked(model);
        btnAd->SetActive(!isOpen && model.currencyType == "ad");
        btnAdText->SetText(fmt::format("{}/{} {}", data.GetItemProgress(model.id), model.amount,
                                       LocalizationData::Get("596", "Unlock")));
        if (isOpen) SaveCurrentEquip(model);
    }
    void SaveCurrentEquip(const ConfigCosmeticsShopModel& model) {
        if (model.type > 1) return;
        ShopData& data = CosmeticShop::Data();
        int& equipped = model.type == 0 ? data.currentTileId : data.currentThemeId;
        if (std::exchange(equipped, model.id) == model.id) return;
        PlayerDataService::Instance().GetPlayerData().NeedSave();
        PlayerDataService::Instance().Save();
    }

    void OnAdWatched(const Message&) {
        const Item item = std::exchange(askedFor_, nullptr);
        if (!item) return;
        CosmeticShop::Data().UpdateProgressAd(item->id);
        OnShopItemSelected(item);
    }
    void OnUnlockReward(const Message& message) {
        const auto* given = message.data.Find<ConfigCosmeticsShopModel>();
        const Item gift = given ? ConfigManager::Instance().CosmeticsShop->GetCosmeticById(given->id) : nullptr;
        if (!gift || gift->currencyType != "free") return;
        CosmeticShop::Data().ForceFullUnlock(gift->id);
        ShelfOf(gift).tab->Set(true);
        CosmeticShopEventTracking::LogShopItemPreview(gift->id, gift->amount);
        OnShopItemSelected(gift);
        MessageBus::Announce({MessageBusType::EquipRewardCosmetic, {}});
        PlayerDataService::Instance().ForceSave(true);
    }

    Item askedFor_;  // its video is under way
    MessageSubscriptions messages_;
};

}  // namespace game
