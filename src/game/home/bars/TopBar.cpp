#include "game/home/bars/TopBar.h"

#include "engine/base/json/Json.h"
#include "engine/ui/UiTweens.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/discovery/search/SongSearch.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/ChangedData.h"
#include "game/rewards/shop/OpenShopData.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/ui/views/SV_Root.h"

namespace game {

namespace {

void OpenShop(ShopItemType page) {
    SongSearch::LogSongSearch(SongSearch::Finish::close_search_bar_or_navigate_away);
    SceneManager::OpenPopup(Scenes::ShopPopup, page);
    AnalyticsHelper::LogOpenShopPopup("home");
}

bool HasOwnHeader(MergeSceneType tab) {
    return tab == MergeSceneType::PROFILE || tab == MergeSceneType::ARTIST_COLLECTION;
}

}  // namespace

void TopBarController::OnEnabled() {
    messages_.Add(MessageBusType::UserDataChanged, {this, &TopBarController::RefreshIcon});
    messages_.Add(MessageBusType::SwitchGameMode, {this, &TopBarController::RefreshIcon});
    messages_.Add(MessageBusType::OnChangeSceneType, {this, &TopBarController::OnSwitchSceneType});
    RefreshIcon({});
}

void TopBarController::RefreshIcon(const Message&) {
    SetState(
        {.userProfiler = !HasOwnHeader(ConfigManager::Instance().CurrentSceneType()), .coin = false, .diamond = false});
}

void TopBarController::SetState(const TopBarState& state) const {
    if (LogV2::CheckTag("home")) LogV2::Log("home", "[TopBarController] SetState: " + engine::WriteJson(state));
    objUserProfiler->SetActive(state.userProfiler);
}

void TopBarController::OnSwitchSceneType(const Message& message) {
    const MergeSceneType tab = message.data.Or(MergeSceneType::NONE);
    _objMetaContent->SetActive(tab == MergeSceneType::DISCOVERY || tab == MergeSceneType::HOME ||
                               tab == MergeSceneType::LEVEL_JOURNEY);
    objUserProfiler->SetActive(!HasOwnHeader(tab));
    if (tools) tools->SetActive(!HasOwnHeader(tab));
}

void TopBarController::OpenSettings() const { SV_Root::Instance().LoadScreen(PopupID::UserProfilerPopup, true); }

// ---------------------------------------------------------------- counters
engine::Tween CountBalance(engine::Label& label, engine::Entity* pulsing, int from, int to, double delay) {
    if (pulsing) {
        engine::TheTweens().Kill(*pulsing, true);
        engine::PunchScale(*pulsing, engine::Vec3(0.25f), 0.35, 4);
    }
    AudioEffectManager::Instance().PlayRubyEffect();
    engine::TheTweens().Kill(label);
    return engine::CountTo(label, from, to, 1).SetDelay(delay);
}

void BalanceCounter::OnFirstFrame() {
    if (CurrentValue != -1) return;
    const View view = GetView();
    view.label.SetNumber(CurrentValue = view.balance);
}

void BalanceCounter::OnChanged(const Message& message) {
    if (const auto* change = message.data.Find<ChangedData>()) Count(change->OldData, change->NewData);
}

void BalanceCounter::Count(int from, int to) {
    if (from == to || from < 0) return;
    const View view = GetView();
    CurrentValue = to;
    CountBalance(view.label, view.pulsing, from, to, view.delay);
}

BalanceCounter::View CoinTopbar::GetView() const {
    return {*lbCoin, coinAnm.Get(), PlayerDataService::Instance().GetCoin(), 0.2};
}
void CoinTopbar::OnClickCoinIcon() const { OpenShop(ShopItemType::Coin); }

void CoinTopbar::OnEnabled() {
    BalanceCounter::OnEnabled();
    messages_.Add(MessageBusType::CoinChanged, {this, &CoinTopbar::OnChanged});
}

BalanceCounter::View DiamondTopbar::GetView() const {
    return {*lbDiamond, diamondAnm.Get(), PlayerDataService::Instance().GetRuby(), 0.5};
}
void DiamondTopbar::OnClickDiamondIcon() const { OpenShop(ShopItemType::Diamond); }

void DiamondTopbar::OnEnabled() {
    BalanceCounter::OnEnabled();
    messages_.Add(MessageBusType::DiamondChanged, {this, &DiamondTopbar::OnChanged});
    messages_.Add(MessageBusType::DiamondChangedDelayForMenuShow, {this, &DiamondTopbar::OnChanged});
    // Tabs without the counter pay diamonds, too.
    if (CurrentValue != -1) lbDiamond->SetNumber(CurrentValue = GetView().balance);
}

}  // namespace game
