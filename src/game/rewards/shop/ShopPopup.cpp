#include "game/rewards/shop/ShopPopup.h"

#include <fmt/format.h>

#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "game/audio/AudioEffectManager.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/shop/OpenShopData.h"
#include "game/rewards/shop/ShopCoins.h"
#include "game/rewards/shop/UseCurrencyWithConfig.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/parts/CountingNumber.h"
#include "game/ui/states/VisualState.h"

namespace game {

void ShopPopup::OnSet(const engine::Any& given) {
    notice_.Kill();
    SayWhatFor();
    if (const auto* request = given.Find<OpenShopData>(); request && !request->notify.empty())
        showNotify(request->notify);
    if (given) setShowTab(TabShopType::Currencies, true);
    if (useCurrencyWithConfig) useCurrencyWithConfig->Refresh();
}

void ShopPopup::showNotify(std::string text) {
    notice_.Kill();
    txtNotEnough->SetText(std::move(text));
    notice_ = engine::Sequence()
                  .Append(engine::FadeTo(*txtNotEnough, 1, TimeTweenShow).From(0))
                  .Wait(TimeDelayFadeOut)
                  .Append(engine::FadeTo(*txtNotEnough, 0, TimeFadeOut))
                  .Call({this, &ShopPopup::SayWhatFor})
                  .SetTarget(*this);
}

void ShopPopup::setShowTab(TabShopType type, bool force) {
    const TabShopType old = std::exchange(curDisplayTab_, type);
    if (old == type) return;
    const float side = force ? 0 : old < type ? 1 : -1;
    for (const auto& tab : tabs) {
        if (tab->type == old) tab->MoveTab(false, -side, 0);
        else if (tab->type == type) tab->MoveTab(true, side, TimeDelayBetween2Tab);
    }
}

void ShopPopup::showTabItems() { setShowTab(TabShopType::Items, false); }

void ShopPopup::showTabCurrentcies() { setShowTab(TabShopType::Currencies, false); }

void ShopPopup::OnEnableFS() {
    const bool hasTokens = ShopCoins::AreTokens();
    coinKind->SetState(std::string(!hasTokens ? "coins" : ShopCoins::Packs().empty() ? "none" : "tokens"));
    txtCoin->Set(ShopCoins::Balance());
    txtRuby->Set(PlayerDataService::Instance().GetRuby());
    messages_.Add(MessageBusType::CoinChanged, {this, &ShopPopup::OnChangedCoin});
    messages_.Add(MessageBusType::DiamondChanged, {this, &ShopPopup::OnChangedRuby});
}

void ShopPopup::OnDisabled() { messages_.Clear(); }

void ShopPopup::SayWhatFor() const {
    const bool openSongs = !ShopCoins::AreTokens() && RewardSongs::IsAnyLeft();
    txtNotEnough->SetText(LocalizationData::Get(openSongs ? "shop.where" : "shop.where_revive"));
    txtNotEnough->SetAlpha(1);
}

void ShopPopup::OnChangedCoin(const Message&) const { txtCoin->CountTo(ShopCoins::Balance()); }

void ShopPopup::OnChangedRuby(const Message& message) const {
    OnChangedCoin(message);  // diamonds buy coins here, so both balances have changed
    const int balance = PlayerDataService::Instance().GetRuby();
    if (txtRuby->Shown() < balance) AudioEffectManager::Instance().PlayRubyEffect();
    txtRuby->CountTo(balance);
}

}  // namespace game
