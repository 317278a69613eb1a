#include "game/home/older/MenuSceneUGUI.h"

#include "engine/base/text/Format.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/HomeHelpers.h"
#include "game/home/bars/BalanceCounter.h"
#include "game/home/older/MenuBtnControll.h"
#include "game/home/older/MenuButtonBarX.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/ChangedData.h"
#include "game/rewards/shop/OpenShopData.h"
#include "game/rewards/shop/UseCurrencyWithConfig.h"
#include "game/ui/parts/Amounts.h"
#include "game/ui/slides/AnimMenuControll.h"

namespace game {
namespace {

bool IsAtResult() { return SceneManager::CurrentScene() == Scenes::ResultUI; }

constexpr double kCoinDelay = 0.2, kDiamondDelay = 0.5;

}  // namespace

void MenuSceneUGUI::OnCreated() {
    ShowIfSet(topbar, false);
    ShowIfSet(botbar, false);
}

void MenuSceneUGUI::OnEnabled() {
    SSController::OnEnabled();
    ShowBalances();
}

void MenuSceneUGUI::OnEnableFS() {
    for (const auto& particles : listWinParticle) ShowIfSet(particles, true);
    SceneManager::RegisterMenu(engine::Ref(*this));
    ShowIfSet(goLifeCountdown2, false);
}

void MenuSceneUGUI::OnFirstFrame() {
    SSController::OnFirstFrame();
    UpdateTopBarUI();
}

void MenuSceneUGUI::OnSet(const engine::Any& data) {
    if (const Data* next = data.Find<Data>()) StartStep(OpenNextScene(*next));
}

engine::Routine MenuSceneUGUI::OpenNextScene(Data next) {
    while (!IsStarted) co_await engine::EndOfFrame();
    co_await engine::UnscaledSeconds(ConfigManager::Instance().GameConfigsFrb().TIME_WAIT_LOAD_MENU);
    SceneManager::OpenSceneNormal(next.nextScene, next.data, false, false, next.onNextSceneLoaded);
}

engine::Routine MenuSceneUGUI::OpenPlay(engine::Any data) {
    ShowIfSet(smoothScene, true);
    co_await engine::Seconds(0.25);
    SceneManager::OpenScene(Scenes::GamePlay, std::move(data));
    ShowIfSet(smoothScene, false);
}

void MenuSceneUGUI::waitActiveMenu() const {
    if (BGSmooth) engine::FadeTo(*BGSmooth, 0, 1).SetDelay(0.25);
}

void MenuSceneUGUI::DelayedDisable(float delay) {
    engine::After(delay, {*this, [this] { Owner().SetActive(false); }});
}

void MenuSceneUGUI::SetMenuState(MainMenuState nextState) {
    using enum MainMenuState;
    if (nextState == currentState) return;
    if (currentState == HideAll) PlayKeptDiamonds();
    const bool showsTop = nextState == ShowTopBar || nextState == ShowAll;
    if (showsTop) ShowIfSet(paneleffect, true);
    if (nextState == ShowBottomBar || nextState == None) {
        LogV2::Log("???");
    } else if (menuAnimator) {
        menuAnimator->SetTop(showsTop);
        if (nextState != HideTopBar) menuAnimator->SetBot(nextState == ShowAll);
    }
    currentState = nextState;
    UpdateTopBarUI();
}

void MenuSceneUGUI::UpdateTopBarUI() {
    if (ConfigManager::Instance().SongSuggestionOption().isInAbtest && IsAtResult())
        SetMenuState(MainMenuState::HideTopBar);
    if (const auto* currencies = Owner().GetBelow<UseCurrencyWithConfig>()) currencies->Refresh();
}

std::string_view MenuSceneUGUI::GetStateMenuTrigger(MainMenuState state) {
    return state == MainMenuState::HideAll ? "hideall" : state == MainMenuState::ShowTopBar ? "showtopbar" : "showall";
}

void MenuSceneUGUI::SetMenuBtn(int typeSceneMerge) {
    const auto type = static_cast<MergeSceneType>(typeSceneMerge);
    if (MenuBarX && MenuBarX->IsNotchScreen) MenuBarX->SetTab(type);
    else if (type == MergeSceneType::SOCIAL && btnSocialConl) btnSocialConl->SetActive();
    else if (type == MergeSceneType::SONGLIST && btnSonglistConl) btnSonglistConl->SetActive();
}

void MenuSceneUGUI::SwitchTab(bool isSonglist) {
    if (const auto& button = isSonglist ? btnSonglistConl : btnSocialConl) button->OnClick();
}

void MenuSceneUGUI::OpenLivePopup() const { SceneManager::OpenPopup(Scenes::ShopPopup, ShopItemType::Lives); }

void MenuSceneUGUI::OpenCoinPopup() const { SceneManager::OpenPopup(Scenes::ShopPopup, ShopItemType::Coin); }

void MenuSceneUGUI::OpenDiamondPopup() const { SceneManager::OpenPopup(Scenes::ShopPopup, ShopItemType::Diamond); }

void MenuSceneUGUI::RegisterEvent() {
    messages_.Clear();
    messages_.Add(MessageBusType::TimeLifeCountDown, {this, &MenuSceneUGUI::OnTimeLifeCountDown});
    messages_.Add(MessageBusType::DiamondChanged, {this, &MenuSceneUGUI::OnDiamondChanged});
    messages_.Add(MessageBusType::DiamondChangedDelayForMenuShow, {this, &MenuSceneUGUI::OnDiamondsKeptBack});
    messages_.Add(MessageBusType::CoinChanged, {this, &MenuSceneUGUI::OnCoinChanged});
    messages_.Add(MessageBusType::UserDataChanged, {*this, [this](const Message&) { ShowBalances(); }});
    messages_.Add(MessageBusType::LogedIntoServer, {*this, [this](const Message&) { UpdateTopBarUI(); }});
    messages_.Add(MessageBusType::PlaySongAction, {*this, [this](const Message&) {
                                                       if (lifeAnm2)
                                                           engine::PunchScale(*lifeAnm2, engine::Vec3(0.25f), 0.35, 4);
                                                   }});
}

void MenuSceneUGUI::ShowBalances() const {
    if (lbDiamond) ShowAmount(*lbDiamond, PlayerDataService::Instance().GetRuby());
    if (lbCoin) ShowAmount(*lbCoin, PlayerDataService::Instance().GetCoin());
}

void MenuSceneUGUI::OnDiamondChanged(const Message& message) {
    const int from = message.data.Or(ChangedData{}).OldData, to = PlayerDataService::Instance().GetRuby();
    if (from != to) CountBalance(*lbDiamond, diamondAnm.Get(), from, to, kDiamondDelay);
}

void MenuSceneUGUI::OnDiamondsKeptBack(const Message& message) {
    const ChangedData change = message.data.Or(ChangedData{});
    diamondDelayShowAmount += change.NewData - change.OldData;
    oldDiamond = change.OldData;
}

void MenuSceneUGUI::PlayKeptDiamonds() {
    if (std::exchange(diamondDelayShowAmount, 0) == 0) return;
    const int from = std::exchange(oldDiamond, 0), to = PlayerDataService::Instance().GetRuby();
    if (from < to) CountBalance(*lbDiamond, diamondAnm.Get(), from, to, kDiamondDelay);
    else ShowAmount(*lbDiamond, to);
}

void MenuSceneUGUI::OnCoinChanged(const Message&) {
    const int from = PlayerDataService::Instance().GetOldCoin(), to = PlayerDataService::Instance().GetCoin();
    if (!IsAtResult() && from != to) CountBalance(*lbCoin, coinAnm.Get(), from, to, kCoinDelay);
    else if (to > from) Start(RaiseCoinGain(from, to));
}

engine::Routine MenuSceneUGUI::RaiseCoinGain(int from, int to) {
    engine::Entity& gain = lblcoinAnim->Owner();
    if (!cachePoslblCoin) cachePoslblCoin = gain.LocalPosition();
    gain.SetLocalPosition(*cachePoslblCoin);
    lblcoinAnim->text = "+" + std::to_string(to - from);
    gain.SetActive(true);
    engine::MoveLocalYTo(gain, cachePoslblCoin->y + 40, 0.5).SetDelay(1);
    co_await engine::Seconds(1.5);
    CountBalance(*lbCoin, coinAnm.Get(), from, to, kCoinDelay);
    ShowIfSet(lblcoinAnim, false);
}

void MenuSceneUGUI::OnTimeLifeCountDown(const Message& message) {
    const int* left = message.data.Find<int>();
    if (!left) return;
    const bool counts = *left > 0 && lbLife2->text != "∞";
    goLifeCountdown2->SetActive(counts);
    if (counts) lbLifeCountdown2->text = engine::Format("{0:00}:{1:00}", std::min(*left / 60, 59), *left % 60);
}

}  // namespace game
