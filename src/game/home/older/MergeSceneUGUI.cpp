#include "game/home/older/MergeSceneUGUI.h"

#include "engine/input/Input.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/home/HomeHelpers.h"
#include "game/home/SmoothSwichScene.h"
#include "game/home/older/AnimSwichTabControll.h"
#include "game/home/tabs/PrefabLoader.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/songlists/older/SongListViewFillter.h"
#include "game/ui/slides/AnimControllerUGUI.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"

namespace game {

namespace {

using enum MergeSceneType;
using SwitchState = StateSwichAnimControl;

struct Overlay {
    MergeSceneType type;
    const char* address;
    bool overSongList, overSocial, overOthers;
    double afterOpening, afterClosing;  // seconds for which the host stays busy

    bool OpensOver(MergeSceneType tab) const {
        return tab == SONGLIST ? overSongList : tab == SOCIAL ? overSocial : overOthers;
    }
};
constexpr Overlay kOverlays[] = {
    {SETTING, "Scene/UGUI/UGUI_Setting", false, true, false, 0, 0.5},
    {LEADERBOARD, "Scene/UGUI/UGUI_GlobalLeaderBoard", true, true, false, 0.4, 0.4},
    {LVRANKING, "Scene/UGUI/UGUI_SongLeaderBoard", true, true, true, 0.4, 0.4},
    {CHALLENGE, "Scene/UGUI/UGUI_Challenge", false, true, false, 0.4, 0.5},
};
constexpr double kBetweenSlides = 0.3;

const Overlay* OverlayOf(MergeSceneType type) {
    const Overlay* found = std::ranges::find(kOverlays, type, &Overlay::type);
    return found == std::end(kOverlays) ? nullptr : found;
}

}  // namespace

engine::Ref<MergeSceneUGUI>& MergeSceneUGUI::Instance() {
    static engine::PerRun<engine::Ref<MergeSceneUGUI>> instance;
    return *instance;
}

void MergeSceneUGUI::OnCreated() {
    Instance() = *this;
    if (ConfigManager::Instance().GameConfigs().USING_CODE_ONOFF_MULTI_TOUCH)
        engine::TheInput().multiTouchEnabled = false;
    if (animControllerUGUI) animControllerUGUI->OnUpdateAnim += {this, &MergeSceneUGUI::AddAnimSwich};
}

void MergeSceneUGUI::OnEnabled() {
    SSController::OnEnabled();
    messages_.Add(MessageBusType::MenuBtnLeaderBoardClick, {*this, [this](const Message&) { OpenLeaderBoard(); }});
    messages_.Add(MessageBusType::LevelRankingClick, {this, &MergeSceneUGUI::OpenLlRanking});
    messages_.Add(MessageBusType::JumpToDiscovery, {this, &MergeSceneUGUI::OnJumpToAlbum});
}

void MergeSceneUGUI::OnSet(const engine::Any& data) {
    SwitchState::Instance() = stateSwichctrTmp;
    const auto* custom = data.Find<CustomMersceneType>();
    const MergeSceneType tab = custom ? custom->s_type : data.Or(SOCIAL);
    SwitchState::SetCurrentSceneSwitchActive(tab == SONGLIST ? SONGLIST : SOCIAL);
    MakeCurrent(tab);
    if (tab == SONGLIST || tab == SOCIAL || tab == SEARCH) {
        animControllerUGUI->SetDefault(tab);
        SceneManager::SetMenuState(MainMenuState::ShowAll);
    }
    if (tab == SEARCH) LoadSearch();
    SmoothSwichScene::Instance().Show(false, 0.2f);
}

void MergeSceneUGUI::OnFirstFrame() {
    SSController::OnFirstFrame();
    AddAnimSwich(animControllerUGUI->animSonglist.Get());
    AddAnimSwich(animControllerUGUI->animSocial.Get());
    const MergeSceneType stored = ConfigManager::Instance().CurrentSceneType();
    OpenObjecScene(GetTabByType(stored) ? stored : SONGLIST);  // the newer home has other tabs
}

// The shared state has settled when no panel moves any more.
void MergeSceneUGUI::OnFrame() {
    const bool slides = std::ranges::any_of(animSwich, [](const auto& panel) { return panel && panel->IsSliding(); });
    stateSwichctrTmp->horizontalRunning = slides;
    stateSwichctrTmp->activeInScene = !slides && !waitAnim;
}

// ---------------------------------------------------------------- tabs
void MergeSceneUGUI::MakeCurrent(MergeSceneType type) {
    beforeTab = currenTab == NONE ? SONGLIST : currenTab;
    currenTab = type;
    SceneManager::SetMenuBtn(static_cast<int>(type));
}

void MergeSceneUGUI::OpenObjecScene(MergeSceneType type, const engine::Any& data) {
    if (type == currenTab || waitChange || stateSwichctrTmp->verticalRunning || objTmp) return;
    stateSwichctrTmp->activeInScene = false;
    waitChange = true;
    SwitchState::SetCurrentSceneSwitchActive(type);
    MessageBus::Announce({MessageBusType::ToggleActiveHomeBtn, type});
    SceneManager::SetMenuState(type == SETTING ? MainMenuState::HideAll : MainMenuState::ShowAll);
    MakeCurrent(type);
    for (const auto& tab : listSceneSwich) {
        if (tab->type != type) continue;
        tab->Owner().SetActive(true);
        if (data) tab->OnSet(data);
        else if (type == SEARCH) LoadSearch();
        animControllerUGUI->OnChangeScene(type);
    }
    waitChange = false;
}

void MergeSceneUGUI::LoadSearch() {
    if (!searchTab && searchLoader) searchLoader->Load({this, &MergeSceneUGUI::onSearchLoader});
}

void MergeSceneUGUI::onSearchLoader(engine::Entity* panel) {
    searchTab = panel;
    if (panel) animControllerUGUI->SetAnimSearch(panel->GetBelow<AnimHorizontal>(engine::Inactive::Include));
}

void MergeSceneUGUI::onOnlineLoader(engine::Entity* panel) {
    if (panel) animControllerUGUI->SetAnimOnline(panel->GetBelow<AnimHorizontal>(engine::Inactive::Include));
}

MergeSceneType MergeSceneUGUI::GetBackScene() const {
    return currenTab < SONGLIST ? SHOP : static_cast<MergeSceneType>(static_cast<int>(currenTab) - 1);
}

ObjecSceneType* MergeSceneUGUI::GetTabByType(MergeSceneType tab) const {
    const auto found = std::ranges::find_if(listSceneSwich, [&](const auto& entry) { return entry->type == tab; });
    return found == listSceneSwich.end() ? nullptr : found->Get();
}

void MergeSceneUGUI::SetActive(MergeSceneType tab, bool active) const {
    for (const auto& entry : listSceneSwich) {
        if (entry->type == tab) entry->Owner().SetActive(active);
    }
}

AnimHorizontal* MergeSceneUGUI::GetAnimSwich(MergeSceneType tab) const {
    const auto found =
        std::ranges::find_if(animSwich, [&](const auto& panel) { return panel && panel->tabType == tab; });
    return found == animSwich.end() ? nullptr : found->Get();
}

void MergeSceneUGUI::AddAnimSwich(AnimHorizontal* anim) {
    if (anim && std::ranges::count(animSwich, engine::Ref(anim)) == 0) animSwich.emplace_back(anim);
}

void MergeSceneUGUI::OnJumpToAlbum(const Message&) {
    if (currenTab == SONGLIST) return;
    SceneManager::OpenScene(Scenes::MergeSceneUI_1, SONGLIST);
    ConfigManager::Instance().SetCurrentSceneType(SONGLIST);
}

// ---------------------------------------------------------------- overlays
void MergeSceneUGUI::ActiveBtnTop() const { ShowIfSet(btnTop, true); }
void MergeSceneUGUI::UnActiveBtnTop() const { ShowIfSet(btnTop, false); }

void MergeSceneUGUI::OpenOverlay(MergeSceneType type, const engine::Any& data) {
    if (stateSwichctrTmp->horizontalRunning) {
        if (type == SETTING) LogV2::LogError("Are you return");
        return;
    }
    if (!waitAnim && !objTmp && OverlayOf(type)->OpensOver(currenTab)) StartStep(Opening(type, data));
}

engine::Entity* MergeSceneUGUI::MakePanel(const char* address) const {
    const auto panel = engine::TheAssets().Load<engine::Template>(address);
    if (!panel) return nullptr;
    return resolver_ ? &resolver_->Instantiate(panel->Root(), root.Get()) : &engine::Copy(*panel, root.Get());
}

engine::Routine MergeSceneUGUI::Opening(MergeSceneType type, engine::Any data) {
    const Overlay& overlay = *OverlayOf(type);
    objTmp = MakePanel(overlay.address);
    if (!objTmp) co_return;
    const engine::Ref<AnimHorizontal> panel = objTmp->GetBelow<AnimHorizontal>();
    panel->tabType = type;
    panel->SetDefaltPos(true);
    AddAnimSwich(panel.Get());
    if (auto* content = objTmp->GetBelow<IOverlayPanel>()) content->OnSet(data);

    waitAnim = true;
    SwitchState::SetCurrentSceneSwitchActive(type);
    UnActiveBtnTop();
    SceneManager::SetMenuState(MainMenuState::HideAll);
    if (AnimHorizontal* tab = GetAnimSwich(currenTab)) tab->SwitchDown(true);
    co_await engine::Seconds(kBetweenSlides);
    panel->SwitchDown(false);
    co_await engine::Seconds(overlay.afterOpening);
    waitAnim = false;
}

void MergeSceneUGUI::CloseOverlay(MergeSceneType type) {
    const AnimHorizontal* panel = GetAnimSwich(type);
    if (!waitAnim && panel && panel->activeInScene) StartStep(Closing(type));
}

engine::Routine MergeSceneUGUI::Closing(MergeSceneType type) {
    waitAnim = true;
    co_await engine::NextFrame();
    SwitchState::SetCurrentSceneSwitchActive(currenTab);
    const engine::Ref<AnimHorizontal> panel = GetAnimSwich(type);
    panel->SwitchDown(true);
    co_await engine::Seconds(kBetweenSlides);
    SceneManager::SetMenuState(MainMenuState::ShowAll);
    if (AnimHorizontal* tab = GetAnimSwich(currenTab)) tab->SwitchDown(false);
    co_await engine::Seconds(OverlayOf(type)->afterClosing);
    RemoveAnimSwich(panel.Get());
    engine::Destroy(*objTmp);
    ActiveBtnTop();
    waitAnim = false;
}

engine::Routine MergeSceneUGUI::LoadRankingPanel() {
    co_await engine::NextFrame();
    MakePanel(OverlayOf(LVRANKING)->address);
}

void MergeSceneUGUI::OpenDailyQuest() const {
    AnalyticsHelper::LogAnalyticDic("dailyquest_icon_click", {});
    SceneManager::OpenPopup(Scenes::DailyAchivement);
}

void MergeSceneUGUI::OnKeyBack() {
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
