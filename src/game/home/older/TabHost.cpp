#include "game/home/older/TabHost.h"

#include "engine/input/Input.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/home/HomeHelpers.h"
#include "game/home/older/ObjecSceneType.h"
#include "game/home/older/StateSwichAnimControl.h"
#include "game/kit/logging/LogV2.h"
#include "game/songlists/older/SongListViewFillter.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using enum MergeSceneType;
using SwitchState = StateSwichAnimControl;

void TabHost::OnCreated() {
    if (ConfigManager::Instance().GameConfigs().USING_CODE_ONOFF_MULTI_TOUCH)
        engine::TheInput().multiTouchEnabled = false;
}

void TabHost::OnEnabled() {
    SSController::OnEnabled();
    messages_.Add(MessageBusType::MenuBtnLeaderBoardClick, {*this, [this](const Message&) { OpenLeaderBoard(); }});
    messages_.Add(MessageBusType::LevelRankingClick, {this, &TabHost::OpenLlRanking});
}

// ---------------------------------------------------------------- tabs
void TabHost::MakeCurrent(MergeSceneType type) {
    beforeTab = currenTab == NONE ? SONGLIST : currenTab;
    currenTab = type;
    SceneManager::SetMenuBtn(static_cast<int>(type));
}

void TabHost::OpenObjecScene(MergeSceneType type, const engine::Any& data) {
    if (type == currenTab || waitChange || stateSwichctrTmp->verticalRunning || objTmp) return;
    stateSwichctrTmp->activeInScene = false;
    waitChange = true;
    SwitchState::SetCurrentSceneSwitchActive(type);
    MessageBus::Announce({MessageBusType::ToggleActiveHomeBtn, type});
    SceneManager::SetMenuState(type == SETTING ? MainMenuState::HideAll : MainMenuState::ShowAll);
    MakeCurrent(type);
    SwitchTabs(type, data);
    waitChange = false;
}

MergeSceneType TabHost::GetBackScene() const {
    return currenTab < SONGLIST ? SHOP : static_cast<MergeSceneType>(static_cast<int>(currenTab) - 1);
}

ObjecSceneType* TabHost::GetTabByType(MergeSceneType tab) const {
    const auto found = std::ranges::find_if(listSceneSwich, [&](const auto& entry) { return entry->type == tab; });
    return found == listSceneSwich.end() ? nullptr : found->Get();
}

void TabHost::SetActive(MergeSceneType tab, bool active) const {
    for (const auto& entry : listSceneSwich) {
        if (entry->type == tab) entry->Owner().SetActive(active);
    }
}

// ---------------------------------------------------------------- overlays
bool TabHost::Overlay::OpensOver(MergeSceneType tab) const {
    return tab == SONGLIST ? overSongList : tab == SOCIAL ? overSocial : overOthers;
}

const TabHost::Overlay* TabHost::OverlayOf(MergeSceneType type) const {
    const std::span<const Overlay> all = Overlays();
    const auto found = std::ranges::find(all, type, &Overlay::type);
    return found == all.end() ? nullptr : &*found;
}

void TabHost::ActiveBtnTop() const { ShowIfSet(btnTop, true); }
void TabHost::UnActiveBtnTop() const { ShowIfSet(btnTop, false); }

void TabHost::OpenOverlay(MergeSceneType type, const engine::Any& data) {
    if (stateSwichctrTmp->horizontalRunning) {
        if (type == SETTING) LogV2::LogError("Are you return");
        return;
    }
    if (!waitAnim && !objTmp && OverlayOf(type)->OpensOver(currenTab)) StartStep(Opening(type, data));
}

engine::Entity* TabHost::MakePanel(const char* address) const {
    const auto panel = engine::TheAssets().Load<engine::Template>(address);
    if (!panel) return nullptr;
    return resolver_ ? &resolver_->Instantiate(panel->Root(), root.Get()) : &engine::Copy(*panel, root.Get());
}

engine::Routine TabHost::Opening(MergeSceneType type, engine::Any data) {
    const Overlay& overlay = *OverlayOf(type);
    objTmp = MakePanel(overlay.address);
    if (!objTmp) co_return;
    TakePanel(*objTmp, type);
    if (auto* content = objTmp->GetBelow<IOverlayPanel>()) content->OnSet(data);

    waitAnim = true;
    SwitchState::SetCurrentSceneSwitchActive(type);
    UnActiveBtnTop();
    SceneManager::SetMenuState(MainMenuState::HideAll);
    Slide(currenTab, true);
    co_await engine::Seconds(BetweenSlides());
    Slide(type, false);
    co_await engine::Seconds(overlay.afterOpening);
    waitAnim = false;
}

void TabHost::CloseOverlay(MergeSceneType type) {
    if (!waitAnim && IsInPlace(type)) StartStep(Closing(type));
}

engine::Routine TabHost::Closing(MergeSceneType type) {
    waitAnim = true;
    co_await engine::NextFrame();
    SwitchState::SetCurrentSceneSwitchActive(currenTab);
    Slide(type, true);
    co_await engine::Seconds(BetweenSlides());
    SceneManager::SetMenuState(MainMenuState::ShowAll);
    Slide(currenTab, false);
    co_await engine::Seconds(OverlayOf(type)->afterClosing);
    DropPanel(type);
    LogV2::Log("Destroy: " + objTmp->name);
    engine::Destroy(*objTmp);
    ActiveBtnTop();
    waitAnim = false;
}

engine::Routine TabHost::LoadRankingPanel() {
    co_await engine::NextFrame();
    MakePanel(OverlayOf(LVRANKING)->address);
}

void TabHost::OnKeyBack() {
    const SSSceneManager* stack = SSSceneManager::Instance();
    const SwitchState& state = *stateSwichctrTmp;
    if (SceneManager::GetIsLoadingShield() || SceneManager::HasPopup() || (stack && stack->M_IsBusy())) return;
    if (waitChange || state.verticalRunning || state.horizontalRunning || !state.activeInScene) return;
    if (const auto& view = SV_Root::Instance().currentScreenView) return view->OnKeyBack();

    if (const MergeSceneType owner = SwitchState::currentSceneSwitchActive(); OverlayOf(owner)) CloseOverlay(owner);
    else if (currenTab == SEARCH || currenTab == SOCIAL) OpenObjecScene(SONGLIST);
    else if (auto* list = Owner().GetBelow<SongListViewFillter>();
             currenTab == SONGLIST && !(list && list->SetDefaultTab()))
        AskToQuit();
}

}  // namespace game
