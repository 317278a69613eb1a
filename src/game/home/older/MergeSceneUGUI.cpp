#include "game/home/older/MergeSceneUGUI.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/discovery/search/UGUI_Search.h"
#include "game/home/SmoothSwichScene.h"
#include "game/home/older/ObjecSceneType.h"
#include "game/home/older/StateSwichAnimControl.h"
#include "game/home/tabs/PrefabLoader.h"
#include "game/ui/slides/AnimControllerUGUI.h"

namespace game {

using enum MergeSceneType;
using SwitchState = StateSwichAnimControl;

engine::Ref<MergeSceneUGUI>& MergeSceneUGUI::Instance() {
    static engine::PerRun<engine::Ref<MergeSceneUGUI>> instance;
    return *instance;
}

void MergeSceneUGUI::OnCreated() {
    TabHost::OnCreated();
    Instance() = *this;
    if (animControllerUGUI) animControllerUGUI->OnUpdateAnim += {this, &MergeSceneUGUI::AddAnimSwich};
}

void MergeSceneUGUI::OnEnabled() {
    TabHost::OnEnabled();
    messages_.Add(MessageBusType::JumpToDiscovery, {this, &MergeSceneUGUI::OnJumpToAlbum});
}

void MergeSceneUGUI::OnSet(const engine::Any& data) {
    SwitchState::Instance() = stateSwichctrTmp;
    const auto* custom = data.Find<CustomMersceneType>();
    const MergeSceneType asked = custom ? custom->s_type : data.Or(SOCIAL);
    opensSettings_ = asked == SETTING;
    const MergeSceneType tab = opensSettings_ ? SOCIAL : asked;
    SwitchState::SetCurrentSceneSwitchActive(tab == SONGLIST ? SONGLIST : SOCIAL);
    MakeCurrent(tab);
    if (tab == SONGLIST || tab == SOCIAL || tab == SEARCH) {
        animControllerUGUI->SetDefault(tab);
        SceneManager::SetMenuState(MainMenuState::ShowAll);
    }
    if (tab == SEARCH) LoadSearch();
    if (opensSettings_) StartStep(OpenSettingsOnceSettled());
    SmoothSwichScene::Instance().Show(false, 0.2f);
}

void MergeSceneUGUI::OnFirstFrame() {
    SSController::OnFirstFrame();
    AddAnimSwich(animControllerUGUI->animSonglist.Get());
    AddAnimSwich(animControllerUGUI->animSocial.Get());
    if (opensSettings_) return;
    const MergeSceneType stored = ConfigManager::Instance().CurrentSceneType();
    OpenObjecScene(GetTabByType(stored) ? stored : SONGLIST);  // the newer home has other tabs
}

engine::Routine MergeSceneUGUI::OpenSettingsOnceSettled() {
    while (!IsStarted || !stateSwichctrTmp->activeInScene) co_await engine::NextFrame();
    OpenSettingTab();
}

// The shared state has settled when no panel moves any more.
void MergeSceneUGUI::OnFrame() {
    const bool slides = std::ranges::any_of(animSwich, [](const auto& panel) { return panel && panel->IsSliding(); });
    stateSwichctrTmp->horizontalRunning = slides;
    stateSwichctrTmp->activeInScene = !slides && !waitAnim;
}

// ---------------------------------------------------------------- tabs
void MergeSceneUGUI::SwitchTabs(MergeSceneType type, const engine::Any& data) {
    for (const auto& tab : listSceneSwich) {
        if (tab->type != type) continue;
        tab->Owner().SetActive(true);
        if (data) tab->OnSet(data);
        else if (type == SEARCH) LoadSearch();
        animControllerUGUI->OnChangeScene(type);
    }
}

void MergeSceneUGUI::LoadSearch() {
    if (!searchTab && searchLoader) searchLoader->Load({this, &MergeSceneUGUI::onSearchLoader});
}

void MergeSceneUGUI::onSearchLoader(engine::Entity* panel) {
    searchTab = panel;
    if (!panel) return;
    animControllerUGUI->SetAnimSearch(panel->GetBelow<AnimHorizontal>(engine::Inactive::Include));
    panel->GetBelow<UGUI_Search>(engine::Inactive::Include)->OnBtnClickTextField();
}

void MergeSceneUGUI::onOnlineLoader(engine::Entity* panel) {
    if (panel) animControllerUGUI->SetAnimOnline(panel->GetBelow<AnimHorizontal>(engine::Inactive::Include));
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
std::span<const TabHost::Overlay> MergeSceneUGUI::Overlays() const {
    static constexpr Overlay kOverlays[] = {
        {SETTING, "Scene/UGUI/UGUI_Setting", false, true, false, 0, 0.5},
        {LEADERBOARD, "Scene/UGUI/UGUI_GlobalLeaderBoard", true, true, false, 0.4, 0.4},
        {LVRANKING, "Scene/UGUI/UGUI_SongLeaderBoard", true, true, true, 0.4, 0.4},
        {CHALLENGE, "Scene/UGUI/UGUI_Challenge", false, true, false, 0.4, 0.5},
    };
    return kOverlays;
}

void MergeSceneUGUI::Slide(MergeSceneType what, bool down) {
    if (AnimHorizontal* panel = GetAnimSwich(what)) panel->SwitchDown(down);
}

void MergeSceneUGUI::TakePanel(engine::Entity& panel, MergeSceneType overlay) {
    auto* slide = panel.GetBelow<AnimHorizontal>();
    slide->tabType = overlay;
    slide->SetDefaltPos(true);
    AddAnimSwich(slide);
}

bool MergeSceneUGUI::IsInPlace(MergeSceneType overlay) const {
    const AnimHorizontal* panel = GetAnimSwich(overlay);
    return panel && panel->activeInScene;
}

void MergeSceneUGUI::OpenDailyQuest() const {
    AnalyticsHelper::LogAnalyticDic("dailyquest_icon_click", {});
    SceneManager::OpenPopup(Scenes::DailyAchivement);
}

}  // namespace game
