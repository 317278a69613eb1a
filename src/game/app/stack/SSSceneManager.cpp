/*
 * Keeps the screens and popups of the game in stacks and carries each scene through loading,
 * focus, motion and closing. Most requests become a coroutine that InTurn holds until m_IsBusy is
 * free, so that two of them do not change the stacks at once. CmOpen and CmClose do the work for a
 * single scene. Scenes are found by name in m_DictAllScene, through GetRoot, which must be asked
 * again after every wait because a scene may be gone by then. The back key goes to the views
 * first, then to the top scene.
 */
#include "game/app/stack/SSSceneManager.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "game/ads/AdHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSApplication.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Contains.h"
#include "game/songs/play/StartPlay.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

engine::PerRun<engine::Ref<SSSceneManager>> instance;
constexpr double kSecondPress = 0.2;  // seconds

}  // namespace

SSSceneManager* SSSceneManager::Instance() { return instance->Get(); }

void SSSceneManager::OnCreated() {
    *instance = this;
    m_Scenes = engine::Create("Scenes", &Owner());
    m_Shields = engine::Create("Shields", &Owner());
    // Otherwise a scene loaded in Single mode would take the stack away, with all the scenes
    // beneath it.
    engine::TheWorld().MakePersistent(Owner().Root());
    CreateLoadingsThenLoadFirstScene();
}

// Forgets the names of all scenes, or a later stack could not load them again.
void SSSceneManager::OnDestroyed() { SSApplication::OnAllUnloaded(); }

void SSSceneManager::OnFirstSceneLoad() {
    if (!m_FirstSceneName.empty()) Screen(m_FirstSceneName);
}
void SSSceneManager::Quit() { LogV2::Log("Quit: Please override this"); }

// ---------------------------------------------------------------- taking turns
engine::Routine SSSceneManager::InTurn(engine::Routine work) {
    while (m_IsBusy) co_await engine::EndOfFrame();
    // Busy takes the turn for this work; others that wait look at m_IsBusy again at the end of
    // each frame.
    co_await Busy(std::move(work));
}
engine::Routine SSSceneManager::Busy(engine::Routine work) {
    m_IsBusy = true;
    try {
        co_await work;
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& e) {
        // A failure ends here and the turn is given back, so one broken scene does not block those
        // after it.
        LogV2::LogError(std::string("[SSSceneManager] ") + e.what(), true);
    }
    m_IsBusy = false;
}

void SSSceneManager::Screen(std::string sceneName, engine::Any data, SSCallBackDelegate onActive,
                            SSCallBackDelegate onDeactive) {
    StartStep(InTurn(OpenScreen({std::move(sceneName), std::move(data), std::move(onActive), std::move(onDeactive)})));
}
void SSSceneManager::AddScreen(std::string sceneName, engine::Any data, SSCallBackDelegate onActive,
                               SSCallBackDelegate onDeactive) {
    StartStep(InTurn(IEAddScreen({std::move(sceneName), std::move(data), std::move(onActive), std::move(onDeactive)})));
}
engine::Task<bool> SSSceneManager::PopUp(std::string sceneName, engine::Any data, SSCallBackDelegate onActive,
                                         SSCallBackDelegate onDeactive) {
    // The flag asks for a shield; PopUpNoShield differs in nothing else.
    return QueuePopUp({std::move(sceneName), std::move(data), std::move(onActive), std::move(onDeactive)}, true);
}
engine::Task<bool> SSSceneManager::PopUpNoShield(std::string sceneName, engine::Any data, SSCallBackDelegate onActive,
                                                 SSCallBackDelegate onDeactive) {
    return QueuePopUp({std::move(sceneName), std::move(data), std::move(onActive), std::move(onDeactive)}, false);
}
void SSSceneManager::LoadMenu(std::string sceneName, engine::Any /*data*/, SSCallBackDelegate onActive,
                              SSCallBackDelegate onDeactive) {
    // A menu does not wait for its turn, so it can load while a screen is opening. This form
    // passes no data on.
    StartStep(IELoadMenu({std::move(sceneName), {}, std::move(onActive), std::move(onDeactive)}));
}
void SSSceneManager::LoadMenu2(std::string sceneName, engine::Any data, SSCallBackDelegate onActive,
                               SSCallBackDelegate onDeactive) {
    StartStep(IELoadMenu({std::move(sceneName), std::move(data), std::move(onActive), std::move(onDeactive)}));
}
void SSSceneManager::Reset(engine::Any data, SSCallBackDelegate onActive, SSCallBackDelegate onDeactive) {
    StartStep(InTurn(IEReset({{}, std::move(data), std::move(onActive), std::move(onDeactive)})));
}
void SSSceneManager::GoHome() {
    const bool isHome = !m_CurrentStackScreen->empty() && m_CurrentStackScreen->back() == m_HomeSceneName;
    // With no home, or with home on top already, there is nowhere left to go back to.
    if (m_HomeSceneName.empty() || isHome) return Quit();
    StartStep(Busy(OpenScreen({m_HomeSceneName, {}, {}, {}})));
}
void SSSceneManager::BackToScreen() { StartStep(InTurn(IEBackToScreen())); }
void SSSceneManager::Close(bool immediate, NoParamCallback callback) {
    StartClosing(IEClose(immediate ? Motion::None : Motion::Full, std::move(callback)));
}
void SSSceneManager::ClosePopupWithName(std::string name, bool immediate, NoParamCallback callback) {
    StartClosing(IEClosePopup(std::move(name), immediate ? Motion::None : Motion::Full, std::move(callback)));
}
// A popup that waits until it is closed, to open again, has the turn: closing must not wait for it.
void SSSceneManager::StartClosing(engine::Routine work) {
    // The leave to skip the turn is used up by the first closing; a second one queues like the
    // rest.
    StartStep(std::exchange(m_CanClose, false) ? std::move(work) : InTurn(std::move(work)));
}

// ---------------------------------------------------------------- one scene
engine::Task<bool> SSSceneManager::LoadOrActive(Opening what) {
    // PreLoadScene may be loading it already.
    while (!GetRoot(what.name) && SSApplication::IsKnown(what.name)) co_await engine::NextFrame();
    // Asked again, because the wait also ends when the other load has failed. The name is then
    // free, and this call tries for itself.
    if (!GetRoot(what.name)) {
        // Turns the callback of LoadLevel into something to wait for; a scene that does not exist
        // completes it with null.
        const engine::TaskSource<engine::Ref<engine::Entity>> loaded;
        SSApplication::LoadLevel(what.name, m_IsLoadAsync, IsAdditive(what.name),
                                 [loaded](engine::Entity* root) { loaded.Complete(root); });
        const engine::Ref<engine::Entity> root = co_await loaded.Task();
        if (!root) co_return false;
        // Must come first: ActiveScene finds the root and its controller by name, and would do
        // nothing for a scene not yet entered.
        Adopt(what.name, *root);
        ActiveScene(what.name, what.onActive, what.onDeactive);
        OnSceneLoad(*root);
    } else {
        ActiveScene(what.name, what.onActive, what.onDeactive);
    }
    co_return true;
}

engine::Task<bool> SSSceneManager::CmOpen(Opening what, int slot, float layer, Motion motion, std::string curBgm,
                                          NoParamCallback onLoaded) {
    // Taken before `what` is moved away below.
    const std::string name = what.name;
    const engine::Any data = what.data;
    if (!co_await LoadOrActive(std::move(what))) co_return false;
    if (onLoaded) onLoaded();
    // Looked up only now, since the scene may have gone while it loaded or while onLoaded ran.
    if (engine::Entity* root = GetRoot(name)) {
        SSController* controller = GetController(name);
        SetCameras(*root, layer);
        // After SetCameras, which would otherwise replace the depth that the screen asks for.
        if (controller && controller->OverrideCamDepth.cam) {
            controller->OverrideCamDepth.cam->depth = static_cast<float>(controller->OverrideCamDepth.depth);
        }
        SetPosition(*root, slot);
        SetCanvases(*root, layer, !controller || controller->shouldChangeCanvasOrder);
        // A cached scene still has this set from its last closing, and would ignore its close
        // button.
        if (controller) controller->IsClosing = false;
        // Before the motion, so that the scene already shows its data while it comes in.
        Call(controller, "OnSet", [&](SSController& c) { c.OnSet(data); });
    }
    // Without a motion this still passes through the same step, as NO_ANIM.
    co_await IEPlayAnimation(name, motion == Motion::Full ? AnimType::SHOW : AnimType::NO_ANIM);
    if (IsSceneActive(name)) FocusOnShow(name, curBgm);  // it may have been closed during its motion
    co_return true;
}

engine::Routine SSSceneManager::CmClose(std::string name, Motion motion, bool forceDontDestroy) {
    if (!GetRoot(name)) co_return;
    // Focus goes first, then OnHide, and the scene stays active until its hide motion is over.
    SetFocus(name, false);
    Call(GetController(name), "OnHide", [](SSController& c) { c.OnHide(); });
    co_await IEPlayAnimation(name, motion == Motion::Full ? AnimType::HIDE : AnimType::NO_ANIM);
    DeactiveScene(name);
    // The scene stays loaded but inactive, whatever its IsCache says.
    if (forceDontDestroy) co_return;
    // Asked only after the motion, during which the scene may have been destroyed. To be kept, a
    // scene must be additive and have a controller with IsCache set.
    const SSController* controller = GetController(name);
    if (!IsAdditive(name) || !controller || !controller->IsCache) DestroyScene(name);
}

void SSSceneManager::Adopt(const std::string& name, engine::Entity& root) {
    BringAnimationToVeryFar(root);
    m_DictAllScene.insert_or_assign(name, engine::Ref(root));
    root.SetParent(m_Scenes.Get());
}

void SSSceneManager::PreLoadScene(std::string sceneName) {
    if (GetRoot(sceneName) || SSApplication::IsKnown(sceneName)) return;
    // Always additive, even for a name on m_NotAdditiveSceneList: loading ahead must not end the
    // screen now showing.
    SSApplication::LoadLevel(sceneName, m_IsLoadAsync, true, {*this, [this, sceneName](engine::Entity* root) {
                                                                  if (!root) return;
                                                                  Adopt(sceneName, *root);
                                                                  OnSceneLoad(*root);
                                                                  // Left asleep under its name, so that LoadOrActive
                                                                  // finds it and only has to wake it.
                                                                  root->SetActive(false);
                                                              }});
}

void SSSceneManager::ActiveScene(const std::string& name, SSCallBackDelegate onActive, SSCallBackDelegate onDeactive) {
    if (SSController* controller = GetController(name)) {
        // Replaced even by empty ones, or a cached scene would call back whoever opened it last
        // time.
        controller->OnActive = std::move(onActive);
        controller->OnDeactive = std::move(onDeactive);
    }
    ActiveScene(name);
}
void SSSceneManager::ActiveScene(const std::string& name) {
    Call(GetController(name), "OnActive", [](SSController& c) {
        // Emptied before the call, so that each opener is told once, even if the callback
        // activates the scene again.
        if (const auto told = std::exchange(c.OnActive, {})) told(c);
    });
    if (engine::Entity* root = GetRoot(name)) root->SetActive(true);
}
void SSSceneManager::DeactiveScene(const std::string& name) {
    // Scenes on this list stay active, and their OnDeactive is not called.
    if (Contains(m_DontDestroySceneList, name)) return;
    Call(GetController(name), "OnDeactive", [](SSController& c) {
        if (const auto told = std::exchange(c.OnDeactive, {})) told(c);
    });
    if (engine::Entity* root = GetRoot(name)) root->SetActive(false);
}

// ---------------------------------------------------------------- focus and music
void SSSceneManager::Call(SSController* controller, const char* hook,
                          engine::FunctionRef<void(SSController&)> call) const {
    // A scene without a controller has nobody to tell, so callers need not check.
    if (controller) GetWorld().Call(*controller, hook, [&] { call(*controller); });
}
void SSSceneManager::SetFocus(const std::string& name, bool isFocus) {
    Call(GetController(name), "OnFocus", [&](SSController& c) { c.OnFocus(isFocus); });
}

void SSSceneManager::FocusOnShow(const std::string& name, const std::string& curBgm) {
    SetFocus(name, true);
    Call(GetController(name), "OnShow", [](SSController& c) { c.OnShow(); });
    onSceneFocus(name);
    // Global music goes before the wishes of any screen, whose CurrentBgm is then left as it was.
    if (!m_GlobalBgm.empty()) return PlayBGM(m_GlobalBgm);
    SSController* controller = GetController(name);
    if (!controller) return;
    // CUSTOM stops the stack's music too, since the screen plays its own.
    const bool isSilent = controller->BgmType == Bgm::NONE || controller->BgmType == Bgm::CUSTOM;
    if (controller->BgmType != Bgm::NONE) {
        // Kept for FocusOnReturn. If "a" was playing and the type is SAME, this becomes "a"; with
        // PLAY it is BgmName. An empty name leaves the music as it is.
        controller->CurrentBgm = controller->BgmType == Bgm::SAME ? curBgm : controller->BgmName;
    }
    if (isSilent) StopBGM();
    else if (!controller->CurrentBgm.empty()) PlayBGM(controller->CurrentBgm);
}
// For a scene that was covered and is on top again: it gets its focus and its music back, but no
// OnShow. Its CurrentBgm dates from when it was shown, so SAME does not pick up what the closed
// screen played.
void SSSceneManager::FocusOnReturn(const std::string& name) {
    if (name.empty()) return;
    SetFocus(name, true);
    onSceneFocus(name);
    const SSController* controller = GetController(name);
    if (!controller || !m_GlobalBgm.empty()) return;
    if (controller->BgmType == Bgm::NONE) StopBGM();
    else if (!controller->CurrentBgm.empty()) PlayBGM(controller->CurrentBgm);
}
std::string SSSceneManager::BgmOf(const std::string& name) {
    const SSController* controller = GetController(name);
    return controller ? controller->CurrentBgm : "";
}

// ---------------------------------------------------------------- asking
engine::Entity* SSSceneManager::GetRoot(const std::string& name) {
    const auto found = m_DictAllScene.find(name);
    if (found == m_DictAllScene.end()) return nullptr;
    if (found->second) return found->second.Get();
    m_DictAllScene.erase(found);  // somebody else has destroyed it
    // Without this the name would count as loaded for good, and LoadOrActive would wait for it
    // without end.
    SSApplication::OnUnloaded(name);
    return nullptr;
}
SSController* SSSceneManager::GetController(const std::string& name) {
    const engine::Entity* root = GetRoot(name);
    // Closed scenes that are kept are inactive, and their controllers must still be found.
    return root ? root->GetBelow<SSController>(engine::Inactive::Include) : nullptr;
}
SSController* SSSceneManager::NextToClose() {
    // The last screen has nothing below it and does not count: one screen and no popup give null,
    // two screens give the upper one.
    return !m_StackPopUp.empty() || m_CurrentStackScreen->size() > 1 ? GetController(TopScene()) : nullptr;
}
bool SSSceneManager::IsSceneActive(const std::string& name) {
    const engine::Entity* root = GetRoot(name);
    return root && root->Active();
}
bool SSSceneManager::IsPopup(const std::string& name) const { return Contains(m_StackPopUp, name, &Popup::name); }
bool SSSceneManager::IsSceneInAnyStack(const std::string& name) const {
    return IsPopup(name) || Contains(*m_CurrentStackScreen, name);
}
std::string SSSceneManager::TopScene() const {
    // Popups lie over all screens, so the newest popup wins; with both stacks empty the name is
    // empty.
    if (!m_StackPopUp.empty()) return m_StackPopUp.back().name;
    return m_CurrentStackScreen->empty() ? "" : m_CurrentStackScreen->back();
}
bool SSSceneManager::IsAdditive(const std::string& name) const {
    return m_IsAllAdditive || !Contains(m_NotAdditiveSceneList, name);
}
SSSceneManager::Stack* SSSceneManager::StackOf(const std::string& name) {
    // Looks through the stacks of all bottom screens, not just the current one. The map keeps
    // ownership of what is returned.
    for (const auto& [bottom, stack] : m_DictScreen) {
        if (Contains(*stack, name)) return stack.get();
    }
    return nullptr;
}
void SSSceneManager::ShowMenu() const {
    if (m_Menu) m_Menu->SetActive(true);
}
void SSSceneManager::HideMenu() const {
    if (m_Menu) m_Menu->SetActive(false);
}

// Views have one of the highest canvases, but some popups of the stack stand above even that.
bool SSSceneManager::IsPopupAbove(const SV_Root& views) {
    const engine::Entity* popup = m_StackPopUp.empty() ? nullptr : GetRoot(m_StackPopUp.back().name);
    const auto* canvas = popup ? popup->Get<engine::Canvas>() : nullptr;
    // Equal orders do not count as above, and neither does a missing canvas: the views then get
    // the key.
    return canvas && views.canvas && canvas->sortingOrder > views.canvas->sortingOrder;
}

void SSSceneManager::OnFrame() {
    // An advertisement and the loading overlay lie over the game: nothing behind them closes.
    if (!engine::TheInput().Down(engine::kBackKey) || AdHelper::IsShowing() || loandingShield) return;
    SV_Root* views = SV_Root::Known();
    const double now = engine::TheClock().Real();
    if (views && (views->HavePopup() || views->currentOverlayView) && !IsPopupAbove(*views)) {
        // Each press that the views take starts the pause anew. After one at 10.0 seconds, a press
        // at 10.15 is dropped and one at 10.25 goes through, if no view is open by then.
        lastPopupKey_ = now;
        return views->OnKeyBack();
    }
    // The second press of a hasty player is not for what lay below the popup, nor for a screen that a song replaces.
    if (now - lastPopupKey_ < kSecondPress || (IsSongStarting() && !SceneManager::IsPlayScene())) return;
    // The controller decides what back means for its scene; a scene without one is simply closed.
    if (SSController* controller = GetController(TopScene())) controller->OnKeyBack();
    else Close();
}

}  // namespace game
