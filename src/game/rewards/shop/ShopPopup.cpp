// The popup in which diamonds are had for videos, and the profile's coins ("tokens" on screen) for diamonds.
#include <fmt/format.h>

#include "engine/base/text/Format.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/shop/OpenShopData.h"
#include "game/rewards/shop/UseCurrencyWithConfig.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/parts/Amounts.h"
#include "game/ui/parts/CountingNumber.h"
#include "game/ui/popups/Dialog.h"

namespace game {

OpenShopData OpenShopData::Lacking(bool diamonds) {
    return {diamonds ? ShopItemType::Diamond : ShopItemType::Coin, LocalizationData::Get(diamonds ? "609" : "610")};
}

enum class TabShopType : int { Currencies = 2, Items = 3 };
DESCRIBED_ENUM(TabShopType, Currencies, Items)

// A page of the popup, whose rows slide in and out sideways, each a little after the one above.
class TabScrollBase : public engine::Component {
public:
    static constexpr double TimeTweenItem = 0.24, MaxDelayTweenItem = 0.15;

    TabShopType type = TabShopType::Items;
    std::vector<engine::Ref<engine::RectBox>> itemsMove;

    // `side`: where it comes from, or goes to; 1 is the right, 0 at once.
    void MoveTab(bool comes, float side, double delay) {
        sliding_.Kill();
        Owner().SetActive(comes || side != 0);
        engine::Sequence slide;
        for (std::size_t i = 0; i < itemsMove.size(); ++i) {
            engine::RectBox& row = *itemsMove[i];
            const engine::Vec2 home(0, row.AnchoredPosition().y), away(side * row.Width(), home.y);
            row.SetAnchoredPosition(comes ? away : home);
            const double lag = MaxDelayTweenItem * static_cast<double>(i + 1) / static_cast<double>(itemsMove.size());
            slide.Insert(delay + lag, engine::SlideTo(row, comes ? home : away, TimeTweenItem));
        }
        if (!comes && side != 0) slide.Call({*this, [this] { Owner().SetActive(false); }});
        sliding_ = slide.SetTarget(*this);
        if (auto* scroll = Owner().Get<engine::ScrollView>(); scroll && comes) scroll->GlideTo({0, 0}, 0.2);
    }
    DESCRIBED(TabScrollBase, type, itemsMove)

private:
    engine::Tween sliding_;
};

// Shows both balances, a notice of what they are for or what is lacking, and the pages. Its data is an OpenShopData, a
// ShopItemType, or nothing.
class ShopPopup : public Dialog {
public:
    static constexpr double TimeDelayBetween2Tab = 0.1, TimeTweenShow = 0.5, TimeDelayFadeOut = 5, TimeFadeOut = 0.5;

    engine::Ref<engine::Label> txtNotEnough;
    engine::Ref<CountingNumber> txtCoin, txtRuby;
    std::vector<engine::Ref<TabScrollBase>> tabs;
    engine::Ref<UseCurrencyWithConfig> useCurrencyWithConfig;

    void OnSet(const engine::Any& given) override {
        notice_.Kill();
        SayWhatFor();
        if (const auto* request = given.Find<OpenShopData>(); request && !request->notify.empty())
            showNotify(request->notify);
        if (given) setShowTab(TabShopType::Currencies, true);
        if (useCurrencyWithConfig) useCurrencyWithConfig->Refresh();
    }
    void showNotify(std::string text) {
        notice_.Kill();
        txtNotEnough->SetText(std::move(text));
        notice_ = engine::Sequence()
                      .Append(engine::FadeTo(*txtNotEnough, 1, TimeTweenShow).From(0))
                      .Wait(TimeDelayFadeOut)
                      .Append(engine::FadeTo(*txtNotEnough, 0, TimeFadeOut))
                      .Call({this, &ShopPopup::SayWhatFor})
                      .SetTarget(*this);
    }
    void setShowTab(TabShopType type, bool force) {
        const TabShopType old = std::exchange(curDisplayTab_, type);
        if (old == type) return;
        const float side = force ? 0 : old < type ? 1 : -1;
        for (const auto& tab : tabs) {
            if (tab->type == old) tab->MoveTab(false, -side, 0);
            else if (tab->type == type) tab->MoveTab(true, side, TimeDelayBetween2Tab);
        }
    }
    void showTabItems() { setShowTab(TabShopType::Items, false); }
    void showTabCurrentcies() { setShowTab(TabShopType::Currencies, false); }
    DESCRIBED(ShopPopup, txtNotEnough, txtCoin, txtRuby, tabs, useCurrencyWithConfig, showTabItems, showTabCurrentcies)

private:
    void OnEnableFS() override {
        txtCoin->Set(PlayerDataService::Instance().GetCoin());
        txtRuby->Set(PlayerDataService::Instance().GetRuby());
        messages_.Add(MessageBusType::CoinChanged, {this, &ShopPopup::OnChangedCoin});
        messages_.Add(MessageBusType::DiamondChanged, {this, &ShopPopup::OnChangedRuby});
    }
    void OnDisabled() override { messages_.Clear(); }
    void SayWhatFor() const {
        txtNotEnough->SetText(LocalizationData::Get("shop.where"));
        txtNotEnough->SetAlpha(1);
    }
    void OnChangedCoin(const Message&) const { txtCoin->CountTo(PlayerDataService::Instance().GetCoin()); }
    void OnChangedRuby(const Message&) const {
        const int balance = PlayerDataService::Instance().GetRuby();
        if (txtRuby->Shown() < balance) AudioEffectManager::Instance().PlayRubyEffect();
        txtRuby->CountTo(balance);
    }

    TabShopType curDisplayTab_ = TabShopType::Currencies;
    engine::Tween notice_;
    MessageSubscriptions messages_;
};

// Sells the packs of coins.
class CoinShopController : public engine::Component {
public:
    struct CoinShopItem {
        engine::Ref<engine::Label> txtCoin, txtRubyBuy;
        DESCRIBED(CoinShopItem, txtCoin, txtRubyBuy)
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
        player.AddCoin(Amounts()[i]);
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
        for (std::size_t i = 0; i < std::min({items.size(), Prices().size(), Amounts().size()}); ++i) {
            items[i].txtCoin->SetText(engine::Format("×{0:N0}", Amounts()[i]));
            ShowAmount(*items[i].txtRubyBuy, Prices()[i]);
        }
    }
};

// Offers diamonds for a video; AdHelper pays them.
class RubyShopController : public engine::Component {
public:
    engine::Ref<engine::Label> txtFreeRubyGet;
    void ShowVideoAds() const { AdHelper::ShowRewardedVideoAds(TypeReward::Ruby, "BuyDiamondPopUp", "diamond_shop"); }
    DESCRIBED(RubyShopController, txtFreeRubyGet, ShowVideoAds)

private:
    void OnEnabled() override { txtFreeRubyGet->SetText(fmt::format("×{}", AdHelper::DiamondsForVideo())); }
};

}  // namespace game
