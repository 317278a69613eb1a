// Who stands where. A layer has ten cameras and canvases, numbered from its first:
//
//     screens     1 ...        shields      10, 20, ...: below their popups
//     added ones  n + 4 ...    popups       11 ..., 21 ...
//     the menu    9 ...        the loading overlay  91 ...
#include "engine/base/math/Numbers.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/ILoadingSceneState.h"
#include "game/app/stack/SSApplication.h"
#include "game/app/stack/SSRoot.h"
#include "game/app/stack/SSSceneManager.h"

namespace game {
namespace {
constexpr float kVeryFar = 99999;
// Layers are tenths held as floats, so the product is rounded, not cut off. Layer 0.4 gives 4, and
// the first camera or canvas then gets 5, because callers count up before they assign.
int FirstOf(float layer) { return engine::RoundToInt(SSSceneManager::DEPTH_DISTANCE * layer); }
}  // namespace

// Slots spread scenes along x: slot 2 at a distance of 10 stands at x 20. A controller's own
// position, when it is not zero, gives only the height. Without one, nGUI scenes are all raised by
// the scene distance, and uGUI scenes stay at the origin.
void SSSceneManager::SetPosition(engine::Entity& root, int slot) const {
    const SSController* controller = root.GetBelow<SSController>(engine::Inactive::Include);
    const engine::Vec3 own = controller ? controller->DefaultPosition : engine::Vec3(0);
    const auto x = static_cast<float>(slot * m_SceneDistance);
    if (own != engine::Vec3(0)) root.SetLocalPosition({x, own.y, 0});
    else if (m_UIType == UIType::nGUI) root.SetLocalPosition({x, static_cast<float>(m_SceneDistance), 0});
    else root.SetLocalPosition(own);
    if (auto* canvas = root.Get<engine::Canvas>()) canvas->Fit();  // a canvas that fills the screen finds its own place
}

// Renumbers the cameras of a scene from the first number of its layer and keeps their order among
// themselves. Depths 0, 5, 5 on layer 2 become 21, 22, 23. A scene without an SSRoot or a
// controller, or whose controller declines, keeps its own depths.
void SSSceneManager::SetCameras(engine::Entity& root, float layer) {
    const SSController* controller = root.GetBelow<SSController>(engine::Inactive::Include);
    const SSRoot* scene = root.Get<SSRoot>();
    if (!scene || !controller || !controller->shouldChangeCanvasOrder) return;
    std::vector<engine::Ref<engine::Camera>> cameras = scene->m_Cameras;
    // Empty references must go before the sort, which reads the depth through each of them.
    std::erase_if(cameras, [](const auto& camera) { return !camera; });
    std::ranges::stable_sort(cameras, {}, [](const auto& camera) { return camera->depth; });
    int depth = FirstOf(layer);
    for (const engine::Ref<engine::Camera>& camera : cameras) {
        const auto own = scene->AllCameraClearFlags.find(camera);
        // Only a bottom screen, on layer 0, gets back the clearing noted for its cameras. On
        // higher layers a camera that cleared would wipe out what was drawn below it.
        const bool isFirst = layer == 0 && own != scene->AllCameraClearFlags.end();
        camera->clear = isFirst ? own->second : engine::CameraClear::Nothing;
        camera->depth = static_cast<float>(++depth);
    }
}

// Works like SetCameras, but takes the controller's wish as an argument, so the loading overlay
// can be renumbered in any case.
void SSSceneManager::SetCanvases(engine::Entity& root, float layer, bool shouldChangeCanvasOrder) {
    if (!shouldChangeCanvasOrder) return;
    std::vector<engine::Canvas*> canvases = root.GetAllBelow<engine::Canvas>(engine::Inactive::Include);
    // Canvases that are switched off are counted too, so they have their right place when they are
    // switched on later.
    std::ranges::stable_sort(canvases, {}, &engine::Canvas::sortingOrder);
    int order = FirstOf(layer);
    // A screen with more canvases than its layer holds begins lower, so that none of them covers a popup.
    const int surplus = layer == 0 ? std::max(0, static_cast<int>(canvases.size()) - (DEPTH_DISTANCE - 1)) : 0;
    for (engine::Canvas* canvas : canvases) {
        // With 12 canvases on layer 0 the surplus is 3, so they get -2 to 9 and stay below the
        // first shield at 10. Only canvases in Screen mode are lowered.
        canvas->sortingOrder = ++order - (canvas->mode == engine::CanvasMode::Screen ? surplus : 0);
    }
}

// ---------------------------------------------------------------- shields
engine::Entity* SSSceneManager::CreateShield(int index) {
    if (!shieldTemplate) return nullptr;
    engine::Entity& shield = engine::Copy(*shieldTemplate, m_Shields.Get());
    shield.name = "Shield" + std::to_string(index);
    // Shield 0 gets 10, just below the popup of level 1, which begins at 11.
    const int order = DEPTH_DISTANCE * (index + 1);
    if (auto* canvas = shield.GetBelow<engine::Canvas>()) canvas->sortingOrder = order;
    if (auto* camera = shield.GetBelow<engine::Camera>()) camera->depth = static_cast<float>(order);
    return &shield;
}

static void Colour(const engine::Entity& shield, engine::Color color) {
    if (auto* image = shield.GetBelow<engine::Image>()) image->color = color;
}
// Shields are made on first use and kept for the next time. The index is the popup's level less
// one, and a negative index is ignored.
void SSSceneManager::ShieldOn(int index, engine::Color color) {
    if (index < 0) return;
    const auto place = static_cast<std::size_t>(index);
    // The list may grow by more than one place. Places skipped this way stay empty until their own
    // shield is asked for.
    if (m_ListShield.size() <= place) m_ListShield.resize(place + 1);
    engine::Ref<engine::Entity>& shield = m_ListShield[place];
    if (!shield) shield = CreateShield(index);
    // Without a template no shield can be made, and the popup then opens undimmed.
    if (!shield) return;
    shield->SetActive(true);
    Colour(*shield, color);
}
void SSSceneManager::ShieldOff(int index) {
    // The check also covers an index out of range and a place without a shield, so the access
    // behind it holds.
    if (IsShieldActive(index)) m_ListShield[static_cast<std::size_t>(index)]->SetActive(false);
}
bool SSSceneManager::IsShieldActive(int index) const {
    const auto place = static_cast<std::size_t>(index);
    // The order of the tests matters: the index must be known to lie in the list before the list
    // is read.
    return index >= 0 && place < m_ListShield.size() && m_ListShield[place] && m_ListShield[place]->Active();
}
// Always the highest one: when popups close out of their order, those still open keep the lower shields.
void SSSceneManager::DropHighestShield() {
    // With shields 0 and 1 up, closing the lower popup switches off shield 1, and shield 0 still
    // lies below the other popup. If none is active the index ends at -1, which ShieldOff ignores.
    int index = static_cast<int>(m_ListShield.size()) - 1;
    while (index >= 0 && !IsShieldActive(index)) --index;
    ShieldOff(index);
}
void SSSceneManager::ShieldTopOn(float alpha) {
    // Index 8 gives the order 90, just below the loading overlay, which begins at 91. It is kept
    // out of m_ListShield, so DropHighestShield does not take it for the shield of a popup.
    if (!m_ShieldTop) m_ShieldTop = CreateShield(SHIELD_TOP_INDEX - 1);
    if (!m_ShieldTop) return;
    m_ShieldTop->SetActive(true);
    engine::Color color = m_DefaultShieldColor;
    color.a = alpha;
    Colour(*m_ShieldTop, color);
}
void SSSceneManager::ShieldTopOff() const {
    if (m_ShieldTop) m_ShieldTop->SetActive(false);
}

// ---------------------------------------------------------------- the loading overlay
void SSSceneManager::CreateLoadingsThenLoadFirstScene() {
    if (m_LoadingSceneName.empty()) return OnFirstSceneLoad();
    // The first scene is loaded from the callback, so the overlay is ready before it. If no root
    // comes, only the overlay is left out.
    SSApplication::LoadLevel(m_LoadingSceneName, m_IsLoadAsync, true, {*this, [this](engine::Entity* root) {
                                                                           if (root) CreateLoadingTop(*root);
                                                                           OnFirstSceneLoad();
                                                                       }});
}
void SSSceneManager::CreateLoadingTop(engine::Entity& root) {
    m_LoadingTop = root;
    SetPosition(root, SHIELD_TOP_INDEX);
    SetCameras(root, SHIELD_TOP_INDEX);
    SetCanvases(root, SHIELD_TOP_INDEX, true);
    // Under the manager's own entity the overlay does not depend on the scenes that come and go.
    root.SetParent(&Owner());
    root.SetActive(false);
}

void SSSceneManager::ShowLoading(float /*alpha*/, float timeOut, NoParamCallback callBack, float /*delay*/,
                                 bool isLockScene) {
    // Without an overlay nothing is counted, no time-out starts and the callback is never called.
    if (!m_LoadingTop) return;
    loandingShield = true;
    if (auto* state = m_LoadingTop->GetBelow<ILoadingSceneState>(engine::Inactive::Include)) {
        if (isLockScene) state->ShowLockScene();
        else state->ShowLoadingScene();
    }
    m_LoadingTop->SetActive(true);
    // Each call counts, even when the overlay is already up, and so needs a HideLoading of its
    // own.
    ++m_LoadingCount;
    // Zero or less means no time-out. The callback belongs to the time-out alone, and is not
    // called when the overlay is hidden before.
    if (timeOut > 0) loadingTimeOuts_.push_back(StartStep(IELoadingTimeOut(timeOut, std::move(callBack))));
}
engine::Routine SSSceneManager::IELoadingTimeOut(float seconds, NoParamCallback callBack) {
    co_await engine::Seconds(seconds);
    // A time-out counts as one hiding, so the overlay stays up if others still need it.
    HideLoading(false);
    if (callBack) callBack();
}
void SSSceneManager::HideLoading(bool isForceHide) {
    const bool isUp = m_LoadingTop && m_LoadingTop->Active();
    // Shown twice, the first hiding leaves a count of 1 and returns here, and the second goes on.
    // A forced one goes on at any count. The count is only lowered while the overlay is up, so
    // surplus calls cannot push it below zero.
    if (isUp && --m_LoadingCount > 0 && !isForceHide) return;  // others still wait, and so does the back key
    SceneManager::Instance().blockBackBtn = false;
    loandingShield = false;
    if (!isUp) return;
    // A forced hiding may leave a rest, which would keep the next overlay up too long.
    m_LoadingCount = 0;
    // These time-outs belong to overlays that are hidden now. Later they would hide somebody else's.
    for (const engine::Started& timeOut : std::exchange(loadingTimeOuts_, {})) timeOut.End();
    ShieldTopOff();
    m_LoadingTop->SetActive(false);
}

// ---------------------------------------------------------------- motions
void SSSceneManager::MoveAnimTransformPosition(SSMotion& motion, float x) {
    if (engine::RectBox* box = engine::RectBox::Of(motion.Owner())) box->SetAnchoredPosition({x, 0});
    else motion.Owner().SetLocalPosition({x, 0, 0});
}
void SSSceneManager::BringAnimationToVeryFar(engine::Entity& root) {
    if (auto* motion = root.GetBelow<SSMotion>(engine::Inactive::Include)) MoveAnimTransformPosition(*motion, kVeryFar);
}

// Ends at once when the scene has no motion. With NO_ANIM it only puts the motion in its place.
// OnAnimationFinish is called only after a motion that was really played.
engine::Routine SSSceneManager::IEPlayAnimation(std::string name, AnimType type) {
    const engine::Entity* root = GetRoot(name);
    const engine::Ref<SSMotion> motion = root ? root->GetBelow<SSMotion>(engine::Inactive::Include) : nullptr;
    if (!motion) co_return;
    motion->Reset(type);
    if (type == AnimType::NO_ANIM) co_return MoveAnimTransformPosition(*motion, 0);
    co_await engine::NextFrame();
    // The scene may have been destroyed during the frame that was waited for, so the reference is
    // tested again.
    if (!motion) co_return;
    // Play answers how long the motion lasts. After this wait only the name is used, which this
    // routine holds as its own copy.
    co_await engine::RealSeconds(motion->Play(type));
    co_await engine::EndOfFrame();
    OnAnimationFinish(name);
}

}  // namespace game
