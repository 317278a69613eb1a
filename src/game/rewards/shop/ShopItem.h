#pragma once
#include "engine/scene/Component.h"
#include "game/rewards/shop/CosmeticShop.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class LoadWebImage;

// A cell of the shop's grid.
class ShopItem : public engine::Component {
public:
    engine::Ref<LoadWebImage> icon;
    engine::Ref<engine::Entity> selectedFrame, checkmarkIcon, status;
    engine::Ref<engine::Label> title, progressTxt, tagContent;  // the parents of the last two are their plates

    void Init(CosmeticShop::Item item, engine::Delegate<void(const CosmeticShop::Item&)> onSelected);
    void SetStatus(const CosmeticShop::Item& selected, const CosmeticShop::Item& equipped) const;
    void OnItemToggled() const;
    DESCRIBED(ShopItem, icon, selectedFrame, checkmarkIcon, title, status, progressTxt, tagContent, OnItemToggled)

private:
    CosmeticShop::Item model_;
    engine::Delegate<void(const CosmeticShop::Item&)> onSelected_;
};

}  // namespace game
