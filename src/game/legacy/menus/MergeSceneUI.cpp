/*
 * Hosts the song list and the social tab side by side and slides between them.
 * HandCodeForceDisplay puts both in place at once, while SwitchTabs starts a slide and leaves the
 * hiding to a delayed routine. Overlays slide over the current tab: TakePanel registers the slide
 * of a panel, Slide moves it, IsInPlace reads its state and DropPanel removes it again. currenTab,
 * lastTab and isTabDown must agree for the right tab to stay active.
 */
#include "game/legacy/menus/MergeSceneUI.h"

#include "game/app/SceneManager.h"
#include "game/config/app/GameConst.h"
#include "game/home/HomeHelpers.h"
#include "game/home/SmoothSwichScene.h"
#include "game/home/older/AnimSwichTabControll.h"
#include "game/home/older/ObjecSceneType.h"
#include "game/home/older/StateSwichAnimControl.h"
#include "game/ui/TovHelpers.h"

namespace game {

using enum MergeSceneType;
using SwitchState = StateSwichAnimControl;

engine::Ref<MergeSceneUI>& MergeSceneUI::Instance() {
    static engine::PerRun<engine::Ref<MergeSceneUI>> instance;
    return *instance;
}

void MergeSceneUI::OnCreated() {
    TabHost::OnCreated();
    Instance() = *this;
}
void MergeSceneUI::OnEnabled() {
    TabHost::OnEnabled();
    if (currenTab != SETTING) SceneManager::SetMenuState(MainMenuState::ShowAll);
}
void MergeSceneUI::OnFirstFrame() {
    SSController::OnFirstFrame();
    SmoothSwichScene::Instance().Show(false, 0.2f);
}

void MergeSceneUI::OnSet(const engine::Any& data) {
    // Empty data is allowed and means SOCIAL; a value of another type is refused.
    if (data && !data.Is<MergeSceneType>()) throw std::invalid_argument("MergeSceneUI opens with a MergeSceneType");
    SwitchState::Instance() = stateSwichctrTmp;
    const MergeSceneType tab = data.Or(SOCIAL);
    SwitchState::SetCurrentSceneSwitchActive(tab == SONGLIST ? SONGLIST : SOCIAL);
    HandCodeForceDisplay(tab);
}

void MergeSceneUI::HandCodeForceDisplay(MergeSceneType s_type) {
    // CHALLENGE is an overlay and no tab, so it and anything else but SONGLIST shows SOCIAL
    // beneath.
    MakeCurrent(s_type == SONGLIST ? SONGLIST : SOCIAL);
    const float side = AnimSwichTabControll::kSide;
    // Songs wait on the left and social on the right: with SOCIAL current, songs stand at -kSide
    // and social at 0.
    Place(SONGLIST, currenTab == SONGLIST ? 0 : -side);
    Place(SOCIAL, currenTab == SOCIAL ? 0 : side);
    // SwitchTabs takes this as the tab that leaves, so it has to follow a change made without a
    // slide too.
    lastTab = currenTab;
    if (s_type == CHALLENGE) OpenChallenge();
}

// A slide that was cut short may have left the tab's parts out of their places.
void MergeSceneUI::Place(MergeSceneType tab, float x) const {
    engine::Entity& entry = GetTabByType(tab)->Owner();
    // An x of 0 stands for the current tab throughout this method; any other place makes the tab
    // inactive.
    entry.SetActive(x == 0);
    TovHelpers::SetLocalX(entry, x);
    AnimSwichTabControll& slide = *GetAnimSwich(tab);
    for (engine::Entity* part : slide.Owner().Children()) TovHelpers::SetLocalX(*part, 0);
    slide.activeInScene = x == 0;
    ShowIfSet(slide.dragObj, x == 0);
}

void MergeSceneUI::SwitchTabs(MergeSceneType type, const engine::Any& data) {
    // Only the tab that comes and the one that leaves hear of the change; others are skipped.
    for (const auto& tab : listSceneSwich) {
        if (tab->type == type) {
            // HideTabsOutOfView may have switched the tab off, so it is made active before it gets
            // data or slides.
            tab->Owner().SetActive(true);
            if (data) tab->OnSet(data);
        } else if (tab->type != lastTab) {
            continue;
        }
        tab->OnChangeScene(type, lastTab);
    }
    // Set after the loop, which still compares with the tab being left.
    lastTab = type;
    StartStep(HideTabsOutOfView());
}

engine::Routine MergeSceneUI::HideTabsOutOfView() {
    constexpr double kLongestSlide = 0.8;
    co_await engine::Seconds(kLongestSlide);
    // The state is read after the wait, so a tab chosen meanwhile stays active. While an overlay
    // covers the current tab, that one is switched off too.
    for (const auto& tab : listSceneSwich) tab->Owner().SetActive(tab->type == currenTab && !isTabDown);
}

// ---------------------------------------------------------------- overlays
std::span<const TabHost::Overlay> MergeSceneUI::Overlays() const {
    static constexpr Overlay kOverlays[] = {
        {SETTING, "Scene/AnimationSetting2", false, true, false, 0.4, 0.6},
        {LEADERBOARD, "Scene/LeaderBoardAvatar", true, true, false, 0.4, 0.4},
        {LVRANKING, "Scene/LevelRanking", true, true, true, 0.4, 0.4},
        {CHALLENGE, "Scene/ChallengeListUI", false, true, false, 0.4, 0.6},
    };
    return kOverlays;
}

AnimSwichTabControll* MergeSceneUI::GetAnimSwich(MergeSceneType tab) const {
    const auto found = std::ranges::find_if(animSwich, [&](const auto& slide) { return slide->tabtype == tab; });
    // Null when nothing is registered. Place and Slide use the result directly, so their tab or
    // overlay must have an entry.
    return found == animSwich.end() ? nullptr : found->Get();
}

void MergeSceneUI::Slide(MergeSceneType what, bool down) {
    AnimSwichTabControll* slide = GetAnimSwich(what);
    if (what == currenTab) {
        isTabDown = down;
        // The covered tab was switched off after its slide down, so it must be active again before
        // it can slide up.
        slide->Owner().SetActive(true);
        StartStep(HideTabsOutOfView());
    }
    if (down) slide->SwichAnimDown();
    else if (auto* board = dynamic_cast<AnimSwichLeaderBoard*>(slide)) board->SwichForceAnimUP();
    else slide->SwichAnimUP({});
}

void MergeSceneUI::TakePanel(engine::Entity& panel, MergeSceneType overlay) {
    auto* slide = panel.GetBelow<AnimSwichTabControll>();
    slide->tabtype = overlay;
    for (const auto& part : slide->lObjAnimBase) {
        // The parts start lowered by the slide's depth, so that the panel can come up from below.
        part->SetLocalPosition(part->LocalPosition() - engine::Vec3(0, GameConst::POS_DOWN_ANIM_SWICH, 0));
    }
    AddAnimSwich(*slide);
}

void MergeSceneUI::DropPanel(MergeSceneType overlay) { RemoveAnimSwich(GetAnimSwich(overlay)); }

bool MergeSceneUI::IsInPlace(MergeSceneType overlay) const {
    const AnimSwichTabControll* slide = GetAnimSwich(overlay);
    // False also when the overlay has no registered slide, for instance after DropPanel.
    return slide && slide->activeInScene;
}

}  // namespace game
