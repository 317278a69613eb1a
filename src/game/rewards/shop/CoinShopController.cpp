#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/shop/OpenShopData.h"
#include "game/rewards/shop/ShopCoins.h"
#include "game/rewards/shop/ShopPopup.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/parts/Amounts.h"

namespace game {

// Sells the packs of coins.
class CoinShopController : public engine::Component {
public:
    struct CoinShopItem {
        engine::Ref<engine::Label> txtCoin, txtKind, txtRubyBuy;
        DESCRIBED(CoinShopItem, txtCoin, txtKind, txtRubyBuy)
    };
    std::vector<CoinShopItem> items;

    void OnBuyCoin(int index) const {
        static constexpr const char* kPackages[] = {"small", "medium", "large"};
        const auto i = static_cast<std::size_t>(index);
        const std::vector<ShopCoins::Pack> packs = ShopCoins::Packs();
        if (i >= packs.size()) return LogV2::LogError("OnBuyCoin err");
        PlayerDataService& player = PlayerDataService::Instance();
        if (player.GetRuby() < packs[i].price)
            return Owner().GetAbove<ShopPopup>()->showNotify(OpenShopData::Lacking(true).notify);
        player.AddRuby(-packs[i].price, false);
        ShopCoins::Add(packs[i].amount, "diamond_exchange");
        player.ForceSave(true);
        AudioEffectManager::Instance().PlayRubyEffect();
        if (i < std::size(kPackages))
            AnalyticsHelper::LogNormalAnalytic("Coin_exchange_Diamond", "Package", kPackages[i]);
    }
    DESCRIBED(CoinShopController, items, OnBuyCoin)

private:
    void OnEnabled() override {
        const std::vector<ShopCoins::Pack> packs = ShopCoins::Packs();
        for (std::size_t i = 0; i < items.size(); ++i) {
            items[i].txtCoin->Owner().Parent()->SetActive(i < packs.size());
            if (i >= packs.size()) continue;
            items[i].txtCoin->SetText(engine::Format("×{0:N0}", packs[i].amount));
            items[i].txtKind->SetText(LocalizationData::Get(ShopCoins::AreTokens() ? "shop.tokens" : "item.Coin"));
            ShowAmount(*items[i].txtRubyBuy, packs[i].price);
        }
    }
};

}  // namespace game
