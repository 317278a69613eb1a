#include "engine/ui/Label.h"
#include "game/analytics/FeatureTrackers.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/rewards/shop/CosmeticShop.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/images/LoadWebImage.h"
#include "game/ui/popups/Dialog.h"

namespace game {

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
        CosmeticShop::ShowIcon(*iconReward, item->urlIcon);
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
