// How screens, popups and the menu open.
#include "engine/host/Memory.h"
#include "engine/scene/World.h"
#include "game/app/stack/SSApplication.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Contains.h"

namespace game {
namespace {
constexpr const char* kEmptyScene = "SSEmpty";
constexpr const char* kAlreadyThere = "This screen was added to stack!";
}  // namespace

// ---------------------------------------------------------------- screens
bool SSSceneManager::CheckScreen(const std::string& name) {
    // The screen is already the bottom of the current stack, so nothing is loaded. At most the
    // screens above it are closed.
    if (!m_CurrentStackScreen->empty() && m_CurrentStackScreen->front() == name) {
        if (m_CurrentStackScreen->size() > 1) BackToScreen();
        return false;
    }
    const Stack* stack = StackOf(name);
    // A name may be opened if it is in no stack or at the bottom of one. With a stack A, B
    // elsewhere, A is allowed and brings B back, while B itself is refused.
    if (!stack || stack->front() == name) return true;
    LogV2::LogWarning(kAlreadyThere);
    return false;
}

engine::Routine SSSceneManager::OpenScreen(Opening what) {
    const std::string name = what.name;
    if (!CheckScreen(name)) co_return;
    // Keeps the old stack at hand, to hide it later or to return to it if opening fails.
    const std::shared_ptr<Stack> previous = m_CurrentStackScreen;
    std::shared_ptr<Stack>& stack = m_DictScreen[name];
    if (!stack) stack = std::make_shared<Stack>();
    // A stack can be listed but empty, after HideAll or DestroyCurrentStack has emptied it. It
    // then begins again with its bottom screen.
    if (stack->empty()) stack->push_back(name);
    m_CurrentStackScreen = stack;
    const std::string top = stack->back();

    onScreenStartChange(name);
    if (m_ClearOnLoad) HideAll(*previous);
    // Loading the empty scene in place of all others ends what nobody keeps.
    const engine::TaskSource<> cleared;
    SSApplication::LoadLevel(kEmptyScene, false, false, [cleared](engine::Entity*) { cleared.Complete(); });
    co_await cleared.Task();
    engine::GiveFreedMemoryBack();  // the last screen has gone, and the next one is not there yet

    if (top != name) {  // back to the screen that was on top of that stack
        if (!m_ClearOnLoad) HideAll(*previous);
        ActiveScene(top);
        if (GetController(top)) FocusOnShow(top, BgmOf(top));
    } else if (co_await CmOpen(std::move(what), 0, 0, Motion::None, "")) {
        // Hidden only now that the new screen is there, so a failure leaves the old one untouched.
        if (!m_ClearOnLoad) HideAll(*previous);
    } else {
        // Undoes the change of stacks. With m_ClearOnLoad the old screen was already switched off
        // and is switched on again, unless HideAll destroyed it and so emptied its stack.
        m_DictScreen.erase(name);
        m_CurrentStackScreen = previous;
        if (m_ClearOnLoad && !previous->empty()) ActiveScene(previous->back());
        onScreenFailed(name);
    }
}

void SSSceneManager::HideAll(Stack& stack) {
    CloseAllPopupok();
    if (stack.empty()) return;
    const std::string bottom = stack.front();
    const SSController* controller = GetController(bottom);
    // The bottom screen decides for the whole stack: it is kept only if that screen is additive
    // and its controller has IsCache set.
    const bool goesAway = !IsAdditive(bottom) || !controller || !controller->IsCache;
    // Only the top needs closing, as CoverScreen has switched off those below. The last argument
    // forbids destroying here, because that is settled below for all screens together.
    StartStep(CmClose(stack.back(), Motion::None, true));
    if (!goesAway) return;
    for (const std::string& name : Stack(stack.rbegin(), stack.rend())) DestroyScene(name);
    stack.clear();
}

// Puts a screen on top of the current stack. The name is added only after it has opened, so a
// failure leaves the stack as it was.
engine::Routine SSSceneManager::IEAddScreen(Opening what) {
    const std::string name = what.name;
    if (StackOf(name)) co_return LogV2::LogWarning(kAlreadyThere);
    if (m_CurrentStackScreen->empty()) {
        co_return LogV2::LogWarning("Main screen is not exist, can't add this screen above!");
    }
    const auto count = static_cast<int>(m_CurrentStackScreen->size());
    const std::string below = m_CurrentStackScreen->back();
    // With one screen in the stack the layer is 0.4 and the slot -3, with two 0.5 and -4. Negative
    // slots keep added screens away from popups, which use 1 and up, and from the menu at -1.
    const float layer = static_cast<float>(count) / DEPTH_DISTANCE + 0.3f;
    engine::Started covering;
    // Called by CmOpen once the scene is loaded, so the screen below leaves while the new one
    // comes. The captured references hold because this routine waits for CmOpen and for the
    // covering.
    const NoParamCallback onLoaded = [&] { covering = StartStep(CoverScreen(below)); };
    if (co_await CmOpen(std::move(what), -2 - count, layer, Motion::Full, BgmOf(below), onLoaded)) {
        if (SSController* controller = GetController(name)) controller->IsCache = true;
        m_CurrentStackScreen->push_back(name);
    }
    if (!covering.Done())
        co_await covering;  // left to run on, it would switch the screen off even if that has returned meanwhile
}
engine::Routine SSSceneManager::CoverScreen(std::string name) {
    SetFocus(name, false);
    co_await IEPlayAnimation(name, AnimType::HIDE_BACK);
    DeactiveScene(name);
}

// DestroyCurrentStack leaves an empty current stack. Without that, CheckScreen would find the
// screen already open and refuse it.
engine::Routine SSSceneManager::IEReset(Opening what) {
    CloseAllPopupok();
    what.name = DestroyCurrentStack();
    if (!what.name.empty()) co_await OpenScreen(std::move(what));
}

engine::Routine SSSceneManager::IEBackToScreen() {
    CloseAllPopupok();
    // The way back is shown only when a single screen lies above the bottom. With more, each would
    // play its motion in turn, so they all go at once.
    const Motion motion = m_CurrentStackScreen->size() == 2 ? Motion::Full : Motion::None;
    while (m_CurrentStackScreen->size() > 1) co_await CloseTopScreen(motion, {});
}

// ---------------------------------------------------------------- popups
engine::Task<bool> SSSceneManager::QueuePopUp(Opening what, bool hasShield) {
    const std::string name = what.name;
    co_await InTurn(IEPopUp(std::move(what), hasShield));
    // The name is looked up after the turn is over, so the answer is false if the popup was
    // refused, failed to load or was closed meanwhile.
    co_return IsPopup(name);
}

engine::Routine SSSceneManager::IEPopUp(Opening what, bool hasShield) {
    const std::string name = what.name;
    // Scenes that are never closed must not be waited for, or the queue would stand still. If such
    // a popup is still open, it is refused below.
    const bool stays = Contains(m_DontDestroySceneList, name);
    while (!stays && (IsPopup(name) || (IsSceneActive(name) && !StackOf(name)))) {  // it opens again once it is closed
        m_CanClose = IsPopup(name);  // while it is on its way out nobody can close it
        co_await engine::NextFrame();
    }
    m_CanClose = false;
    if (IsPopup(name) || StackOf(name)) {
        LogV2::LogError("This popup was added to stack!");
        LogV2::LogError("Can't open popup: " + name);
        co_return;
    }
    const std::string covered = TopScene();
    // One above the highest popup. Their number does not tell, as one below it may have been closed.
    const int level = m_StackPopUp.empty() ? 1 : m_StackPopUp.back().level + 1;
    if (hasShield) ShieldOn(level - 1);
    // Listed before loading, so that CloseAllPopupok can take it off again in the meantime.
    m_StackPopUp.push_back({name, level, hasShield});
    const auto layer = static_cast<float>(level);
    const bool isOpen = co_await CmOpen(std::move(what), level, layer, Motion::Full, BgmOf(covered));
    if (!isOpen) {
        // If the popup is no longer listed, CloseOnePopup has already dropped a shield for it, and
        // another one must not go.
        if (hasShield && IsPopup(name)) ShieldOff(level - 1);
        std::erase_if(m_StackPopUp, [&](const Popup& popup) { return popup.name == name; });
    } else if (IsPopup(name)) {
        // What lies behind loses the focus only when the popup has really opened, so a failure
        // needs no giving back.
        SetFocus(covered, false);
    } else if (IsSceneActive(name)) {  // all popups were closed while it was being loaded
        co_await CmClose(name, Motion::None);
    }
}

// ---------------------------------------------------------------- the menu
engine::Routine SSSceneManager::IELoadMenu(Opening what) {
    co_await engine::EndOfFrame();
    const std::string name = what.name;
    const NoParamCallback onLoaded = {*this, [this, name] { m_Menu = GetRoot(name); }};
    // Layer 0.8 gives the menu's first camera 9, still below the first shield at 10.
    co_await CmOpen(std::move(what), -1, 0.8f, Motion::None, "", onLoaded);
}

}  // namespace game
