#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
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
        if (i >= std::min(Prices().size(), Amounts().size())) return LogV2::LogError("OnBuyCoin err");
        PlayerDataService& player = PlayerDataService::Instance();
        if (player.GetRuby() < Prices()[i])
            return Owner().GetAbove<ShopPopup>()->showNotify(OpenShopData::Lacking(true).notify);
        player.AddRuby(-Prices()[i], false);
        ShopCoins::Add(Amounts()[i]);
        player.ForceSave(true);
        AudioEffectManager::Instance().PlayRubyEffect();
        if (i < std::size(kPackages))
            AnalyticsHelper::LogNormalAnalytic("Coin_exchange_Diamond", "Package", kPackages[i]);
    }
    DESCRIBED(CoinShopController, items, OnBuyCoin)

private:
    static const std::vector<int>& Prices() { return ConfigManager::Instance().GameConfigsFrb().coins_exchange_prices; }
    static const std::vector<int>& Amounts() { return ConfigManager::Instance().GameConfigs().coins_exchange_values; }
    void OnEnabled() override {
        const std::size_t offered = std::min(Prices().size(), Amounts().size());
        for (std::size_t i = 0; i < items.size(); ++i) {
            items[i].txtCoin->Owner().Parent()->SetActive(i < offered);
            if (i >= offered) continue;
            items[i].txtCoin->SetText(engine::Format("×{0:N0}", Amounts()[i]));
            items[i].txtKind->SetText(LocalizationData::Get(ShopCoins::AreTokens() ? "shop.tokens" : "item.Coin"));
            ShowAmount(*items[i].txtRubyBuy, Prices()[i]);
        }
    }
};

}  // namespace game
