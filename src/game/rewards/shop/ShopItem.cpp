#include "game/rewards/shop/ShopItem.h"

#include <fmt/format.h>

#include "engine/ui/Label.h"
#include "game/analytics/FeatureTrackers.h"
#include "game/config/tables/RewardTables.h"
#include "game/player/inventory/ShopData.h"
#include "game/ui/LocalizationData.h"

namespace game {

void ShopItem::Init(CosmeticShop::Item item, engine::Delegate<void(const CosmeticShop::Item&)> onSelected) {
    model_ = std::move(item);
    onSelected_ = std::move(onSelected);
    Owner().name = model_->name;
    CosmeticShop::ShowIcon(*icon, model_->urlIcon);
}

void ShopItem::SetStatus(const CosmeticShop::Item& selected, const CosmeticShop::Item& equipped) const {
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

void ShopItem::OnItemToggled() const {
    CosmeticShopEventTracking::LogShopItemPreview(model_->id, model_->amount);
    onSelected_(model_);
}

}  // namespace game
