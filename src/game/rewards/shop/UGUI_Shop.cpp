// The cosmetic shop's tab: tile sets and backgrounds, a live preview, and the video that unlocks them.
#include <fmt/format.h>

#include "engine/particles/Particles.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/FeatureTrackers.h"
#include "game/config/ConfigManager.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/ShopData.h"
#include "game/rewards/popups/Dialog.h"
#include "game/rewards/shop/CosmeticShop.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/images/ImageLoaders.h"

namespace game {
namespace {

using Item = CosmeticShop::Item;

// An icon is a picture of the game, or one on the web.
void ShowIcon(LoadWebImage& icon, const std::string& address) {
    if (address.starts_with("pictures/")) icon.img->sprite = engine::TheAssets().Load<engine::Sprite>(address);
    else icon.ForceUpdateImgUrl(address);
}

}  // namespace

// The preview of a tile set: a short tile is hit and a long one held, over and over.
class PreviewTileShop : public engine::Component {
public:
    engine::Ref<engine::Image> shortTile;
    engine::Ref<engine::RectBox> spriteEffect;  // the held part of the long tile; what rides on its head is its child
    std::vector<engine::Ref<engine::Particles>> shortEffects, longEffects;
    float beforeHit1 = 0.5f, afterHit1 = 0.75f, afterHit2 = 1, tweening = 0.5f;
    float height = 400;
    bool isLoop = true;
    DESCRIBED(PreviewTileShop, shortTile, spriteEffect, shortEffects, longEffects, beforeHit1, afterHit1, afterHit2,
              tweening, height, isLoop)

private:
    void OnEnabled() override { Start(Simulate()); }
    static void Hit(const std::vector<engine::Ref<engine::Particles>>& effects) {
        for (const auto& effect : effects) {
            effect->Owner().SetActive(false);
            effect->Owner().SetActive(true);
        }
    }
    engine::Routine Simulate() {
        do {
            shortTile->SetAlpha(1);
            spriteEffect->Owner().SetActive(false);
            co_await engine::Seconds(beforeHit1);
            Hit(shortEffects);
            engine::FadeTo(*shortTile, 0.15f, afterHit1 / 2);
            co_await engine::Seconds(afterHit1);
            shortTile->SetAlpha(1);
            spriteEffect->Owner().SetActive(true);
            Hit(longEffects);
            const float width = spriteEffect->SizeDelta().x;
            engine::SizeTo(*spriteEffect, {width, height}, tweening).From({width, 0}).SetEase(engine::Ease::Linear);
            co_await engine::Seconds(tweening + afterHit2);
        } while (isLoop);
        spriteEffect->Owner().SetActive(false);
    }
};

// A cell of the shop's grid.
class ShopItem : public engine::Component {
public:
    engine::Ref<LoadWebImage> icon;
    engine::Ref<engine::Entity> selectedFrame, checkmarkIcon, status;
    engine::Ref<engine::Label> title, progressTxt, tagContent;  // the parents of the last two are their plates

    void Init(Item item, engine::Delegate<void(const Item&)> onSelected) {
        model_ = std::move(item);
        onSelected_ = std::move(onSelected);
        Owner().name = model_->name;
        ShowIcon(*icon, model_->urlIcon);
    }
    void SetStatus(const Item& selected, const Item& equipped) const {
        const ShopData& data = CosmeticShop::Data();
        const bool isLocked = !data.IsUnlocked(*model_);
        Owner().SetActive(!isLocked || model_->currencyType != "free");  // a gift is hidden until it is given
        selectedFrame->SetActive(model_ == selected);
        checkmarkIcon->SetActive(model_ == equipped);
        title->SetText(LocalizationData::Get("cosmetic." + model_->name, model_->name));
        status->SetActive(model_->amount < 1 && model_->currencyType == "default");
        progressTxt->Owner().Parent()->SetActive(isLocked);
        progressTxt->SetText(fmt::format("{}/{}", data.GetItemProgress(model_->id), model_->amount));
        tagContent->Owner().Parent()->SetActive(isLocked && !model_->tag.empty());
        if (!model_->tag.empty()) tagContent->SetText(LocalizationData::Get(model_->tag, model_->tag));
    }
    void OnItemToggled() const {
        CosmeticShopEventTracking::LogShopItemPreview(model_->id, model_->amount);
        onSelected_(model_);
    }
    DESCRIBED(ShopItem, icon, selectedFrame, checkmarkIcon, title, status, progressTxt, tagContent, OnItemToggled)

private:
    Item model_;
    engine::Delegate<void(const Item&)> onSelected_;
};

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

    void DisplayMainButton(const ConfigCosmeticsShopModel& model) const {
        ShopData& data = CosmeticShop::Data();
        const bool isOpen = data.IsUnlocked(model);
        btnAd->SetActive(!isOpen && model.currencyType == "ad");
        btnAdText->SetText(fmt::format("{}/{} {}", data.GetItemProgress(model.id), model.amount,
                                       LocalizationData::Get("596", "Unlock")));
        if (!isOpen || model.type > 1 ||
            std::exchange(model.type == 0 ? data.currentTileId : data.currentThemeId, model.id) == model.id)
            return;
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

// Presents a hidden item of the shop, its data, as a gift.
class RewardCosmeticShop : public Dialog {
public:
    engine::Ref<engine::Label> titleTxt, congratText;
    engine::Ref<LoadWebImage> iconReward;

    void OnSet(const engine::Any& given) override {
        CosmeticShopEventTracking::LogPopupRewardCosmeticShown();
        const auto* item = given.Find<ConfigCosmeticsShopModel>();
        if (!item) return LogV2::LogError("xxx no cosmetic object");
        titleTxt->SetText(LocalizationData::Get(item->type != 0 ? "1347" : "1346"));
        congratText->SetText(LocalizationData::Get(item->type != 0 ? "1349" : "1348"));
        ShowIcon(*iconReward, item->urlIcon);
    }
    void OnEquipClicked() {
        if (isClosing) return;
        CosmeticShopEventTracking::LogPopupRewardCosmeticReceived();
        if (data) MessageBus::Announce({MessageBusType::UnlockFreeCosmetic, data});
        OnClose();
    }
    DESCRIBED(RewardCosmeticShop, titleTxt, congratText, iconReward, OnEquipClicked)
};

}  // namespace game
