#pragma once
#include "engine/motion/Tween.h"
#include "game/kit/bus/MessageBus.h"
#include "game/rewards/shop/TabScrollBase.h"
#include "game/ui/popups/Dialog.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class CountingNumber;
class UseCurrencyWithConfig;
class VisualState;

// Shows both balances, a notice of what they are for or what is lacking, and the pages. Its data is an OpenShopData, a
// ShopItemType, or nothing.
class ShopPopup : public Dialog {
public:
    static constexpr double TimeDelayBetween2Tab = 0.1, TimeTweenShow = 0.5, TimeDelayFadeOut = 5, TimeFadeOut = 0.5;

    engine::Ref<engine::Label> txtNotEnough;
    engine::Ref<CountingNumber> txtCoin, txtRuby;
    std::vector<engine::Ref<TabScrollBase>> tabs;
    engine::Ref<UseCurrencyWithConfig> useCurrencyWithConfig;
    engine::Ref<VisualState> coinKind;  // coins, tokens, none

    void OnSet(const engine::Any& given) override;
    void showNotify(std::string text);
    void setShowTab(TabShopType type, bool force);
    void showTabItems();
    void showTabCurrentcies();
    DESCRIBED(ShopPopup, txtNotEnough, txtCoin, txtRuby, tabs, useCurrencyWithConfig, coinKind, showTabItems,
              showTabCurrentcies)

private:
    void OnEnableFS() override;
    void OnDisabled() override;
    void SayWhatFor() const;
    void OnChangedCoin(const Message&) const;
    void OnChangedRuby(const Message&) const;

    TabShopType curDisplayTab_ = TabShopType::Currencies;
    engine::Tween notice_;
    MessageSubscriptions messages_;
};

}  // namespace game
