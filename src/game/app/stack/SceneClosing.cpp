// How screens and popups close, and what is kept of them is forgotten.
#include "engine/scene/World.h"
#include "game/app/stack/SSApplication.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Contains.h"

namespace game {

// Popups go first, and an added screen closes only when no popup is open. The bottom screen of a
// stack stays, since the stack must hold more than one. With nothing to close, the callback is not
// called.
engine::Routine SSSceneManager::IEClose(Motion motion, NoParamCallback callback) {
    if (!m_StackPopUp.empty()) co_await CloseOnePopup(m_StackPopUp.size() - 1, motion, std::move(callback));
    else if (m_CurrentStackScreen->size() > 1) co_await CloseTopScreen(motion, std::move(callback));
}

engine::Routine SSSceneManager::IEClosePopup(std::string name, Motion motion, NoParamCallback callback) {
    // A name that is not found gives the end of the list, so place equals the size and the routine
    // ends without calling the callback.
    const auto found = std::ranges::find(m_StackPopUp, name, &Popup::name);
    const auto place = static_cast<std::size_t>(found - m_StackPopUp.begin());
    if (place < m_StackPopUp.size()) co_await CloseOnePopup(place, motion, std::move(callback));
}

engine::Routine SSSceneManager::CloseOnePopup(std::size_t place, Motion motion, NoParamCallback callback) {
    // Copied, because the erase below ends the entry while its name and hasShield are still needed
    // after the wait.
    const Popup popup = m_StackPopUp.at(place);
    m_StackPopUp.erase(m_StackPopUp.begin() + static_cast<std::ptrdiff_t>(place));
    // Read after the erase, so that it names what now lies on top and not the popup that is
    // leaving.
    const std::string next = TopScene();
    co_await CmClose(popup.name, motion);
    // The shield stays until the popup has gone, so what lies behind is dimmed and locked during
    // the motion.
    if (popup.hasShield) DropHighestShield();
    FocusOnReturn(next);
    if (callback) callback();
}

// The loop ends because CloseOnePopup takes its entry off the list before its first wait.
void SSSceneManager::CloseAllPopupok() {
    while (!m_StackPopUp.empty()) StartStep(CloseOnePopup(m_StackPopUp.size() - 1, Motion::None, {}));
}

// Needs at least two screens in the stack, as the one below is read right after the pop. Both
// callers check this.
engine::Routine SSSceneManager::CloseTopScreen(Motion motion, NoParamCallback callback) {
    const std::string name = m_CurrentStackScreen->back();
    m_CurrentStackScreen->pop_back();
    // Started, not awaited, so that the screen below comes back while the top one leaves.
    const engine::Started returning = StartStep(ReturnToScreen(m_CurrentStackScreen->back(), motion));
    co_await CmClose(name, motion);
    if (callback) callback();
    // The two motions may differ in length, and the turn lasts until the longer one is over.
    if (!returning.Done()) co_await returning;
}
// The counterpart of CoverScreen: the scene is switched on before its motion, and gets the focus
// only after it. Without motion, NO_ANIM still puts it back at x 0.
engine::Routine SSSceneManager::ReturnToScreen(std::string name, Motion motion) {
    ActiveScene(name);
    co_await IEPlayAnimation(name, motion == Motion::Full ? AnimType::SHOW_BACK : AnimType::NO_ANIM);
    FocusOnReturn(name);
}

// ---------------------------------------------------------------- forgetting
void SSSceneManager::DestroyScene(const std::string& sceneName) {
    if (Contains(m_DontDestroySceneList, sceneName)) return;
    engine::Entity* root = GetRoot(sceneName);
    if (!root) return;
    // The hook gets the root while it still exists and is still listed.
    OnSceneUnload(*root);
    m_DictAllScene.erase(sceneName);
    SSApplication::OnUnloaded(sceneName);
    engine::Destroy(*root);
}

void SSSceneManager::DestroyScenesFrom(const std::string& sceneName) {
    if (!GetRoot(sceneName)) return LogV2::LogWarning("No exist scene to destroy: " + sceneName);
    if (IsPopup(sceneName)) return LogV2::LogWarning("This pop up is active now: " + sceneName);
    if (Stack* stack = StackOf(sceneName)) {
        if (stack == m_CurrentStackScreen.get()) {
            return LogV2::LogWarning("Can't destroy this scene. It's in an active stack: " + sceneName);
        }
        // Takes screens off from the top down to the named one. In a stack A, B, C, the name B
        // destroys C and then B, and A stays.
        for (bool isLast = false; !isLast;) {
            const std::string top = stack->back();
            stack->pop_back();
            isLast = top == sceneName;
            DestroyScene(top);
        }
    }
    DestroyScene(sceneName);
}

void SSSceneManager::DestroyInactiveScenes(const std::vector<std::string>& exceptList) {
    // Names are collected first, since destroying erases from m_DictAllScene and would break a
    // loop over it. A name that went along with its stack is skipped later, when GetRoot no longer
    // finds it.
    std::vector<std::string> names;
    for (const auto& [bottom, stack] : m_DictScreen) {
        if (!stack->empty()) names.push_back(bottom);
    }
    for (const auto& [name, root] : m_DictAllScene) names.push_back(name);
    for (const std::string& name : names) {
        if (!Contains(exceptList, name) && GetRoot(name)) DestroyScenesFrom(name);
    }
}

std::string SSSceneManager::DestroyCurrentStack() {
    // The manager gets a fresh stack before anything is destroyed. The old one may still be listed
    // in m_DictScreen, but empty, and OpenScreen fills it again.
    const std::shared_ptr<Stack> stack = std::exchange(m_CurrentStackScreen, std::make_shared<Stack>());
    std::string bottom;
    while (!stack->empty()) {
        // The last name taken off is the bottom one, and that is the answer. An empty stack
        // answers an empty string.
        bottom = stack->back();
        stack->pop_back();
        DestroyScene(bottom);
    }
    return bottom;
}

std::string SSSceneManager::DestroyCurrentStackWithoutDestroyScene() {
    if (m_CurrentStackScreen->empty()) return {};
    std::string top = m_CurrentStackScreen->back();
    m_CurrentStackScreen->pop_back();  // a screen must not stand in two stacks
    // From A, B, C this makes a current stack with C alone, while A and B remain as the stack
    // listed under A.
    m_CurrentStackScreen = std::make_shared<Stack>(Stack{top});
    m_DictScreen[top] = m_CurrentStackScreen;
    return top;
}

}  // namespace game
