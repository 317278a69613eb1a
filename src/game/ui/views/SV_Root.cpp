#include "game/ui/views/SV_Root.h"

#include <fmt/format.h>

#include "engine/host/App.h"
#include "engine/host/Journal.h"
#include "engine/host/Memory.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ReadyToShow.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/ScenesRootLifetimeScope.h"
#include "game/kit/logging/LogV2.h"
#include "game/songs/play/StartPlay.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/layers/SVManager.h"

namespace game {
namespace {

engine::PerRun<engine::Ref<SV_Root>> known;
constexpr const char* kTemplate = "templates/views/SV_Root";

void SetData(SVView& view, const engine::Any& data) {
    const std::string name = view.Owner().name;
    try {
        view.OnSet(data);
    } catch (const std::exception& e) {
        LogV2::LogError(view.typeView == TypeView::POPUP ? fmt::format("[Popup OnSet Error] {}\n{}", name, e.what())
                                                         : fmt::format("OnSet: {}, error: {}", name, e.what()));
    }
}

}  // namespace

SV_Root* SV_Root::Known() { return known->Get(); }
SV_Root& SV_Root::Instance() {
    if (!*known) *known = engine::TheWorld().FindAny<SV_Root>();
    if (!*known) engine::Copy(*engine::TheAssets().Load<engine::Template>(kTemplate));
    return **known;
}

void SV_Root::OnCreated() {
    if (!*known) *known = this;
    engine::TheWorld().MakePersistent(Owner().Root());
}
void SV_Root::OnEnabled() {
    engine::TheScenes().unloaded += {this, &SV_Root::OnSceneUnloaded};
    engine::TheApp().lowMemory += {this, &SV_Root::OnLowMemory};
}
void SV_Root::OnDisabled() {
    engine::TheScenes().unloaded -= {this, &SV_Root::OnSceneUnloaded};
    engine::TheApp().lowMemory -= {this, &SV_Root::OnLowMemory};
}

// Gives back what is kept for other screens. Assets that nobody uses are always freed at once.
void SV_Root::OnLowMemory() {
    const double now = engine::TheClock().Real();
    if (SceneManager::CurrentScene() == Scenes::GamePlay || now - timeInterval_ < TIME_INTERVAL_LIMIT) return;
    timeInterval_ = now;
    engine::ForgetOtherScreens();
    engine::TheJournal().Note("memory", "given back");
}

// ---------------------------------------------------------------- layers
SVManager* SV_Root::ManagerOf(TypeView type) const {
    const auto found = std::ranges::find_if(sv_ctrl, [&](const auto& m) { return m && m->typeView == type; });
    return found == sv_ctrl.end() ? nullptr : found->Get();
}
bool SV_Root::HasHistory(TypeView type) const {
    const SVManager* manager = ManagerOf(type);
    return manager && !manager->svview_stack.empty();
}
engine::Ref<SVView>& SV_Root::CurrentOf(TypeView type) {
    if (type == TypeView::OVERLAY) return currentOverlayView;
    return type == TypeView::POPUP ? currentPopupView : currentScreenView;
}
std::string SV_Root::CurrentPopup() const {
    if (HavePopup()) return ManagerOf(TypeView::POPUP)->svview_stack.back().stateName;
    return top ? top->Owner().name : "";
}
std::string SV_Root::CurrentScreen() const {
    return HaveScreen() ? ManagerOf(TypeView::SCREEN)->svview_stack.back().stateName : "";
}

void SV_Root::Follow(TypeView type, SVView* shown) {
    CurrentOf(type) = shown;
    if (type == TypeView::POPUP) top = shown;
    if (shown) UpdateCanvasScaler(shown->CanvasScalerReference);
}
void SV_Root::UpdateCanvasScaler(engine::Vec2 referenceResolution) const {
    if (canvas) canvas->reference = referenceResolution;
}
void SV_Root::ForgetView(const SVView& view) {
    if (!Active() || !view.svManager) return;
    view.svManager->LetGo(view);
    if (CurrentOf(view.typeView).Get() == &view) Follow(view.typeView, nullptr);
    NotifyPopupClosed(view);
}

// ---------------------------------------------------------------- making and opening
engine::Task<engine::Ref<SVView>> SV_Root::FindOrLoad(std::string name, engine::Ref<SVManager> manager,
                                                      std::function<bool()> isStillWanted) {
    // A view of that name that is closing must end first: it still needs the data it had.
    const auto isGoing = [](const SVView* view) {
        return view && view->isClosing && view->ViewState != SVState::Pause;
    };
    // Behind a closed cover nobody would see it, and a song is about to begin there.
    const auto isCovered = [] { return IsCoverClosed() && !SceneManager::IsPlayNext(); };
    while (isGoing(manager->GetView(name)) || isCovered()) co_await engine::NextFrame();
    if (!isStillWanted()) co_return nullptr;
    if (SVView* made = manager->GetView(name)) {
        if (!made->InstantNewWhenGet()) co_return made;
        manager->DestroyView(*made);
    }
    const auto asset = co_await Singleton::AddressablesLoader().LoadAsset<engine::Template>(name);
    if (asset) co_await engine::ReadyToShow(asset->Root(), manager->Owner());
    while (isCovered()) co_await engine::NextFrame();
    if (!asset || !isStillWanted()) co_return nullptr;
    SVView* quicker = manager->GetView(name);
    co_return quicker ? quicker : Instantiate(asset->Root(), name, *manager);
}

// Views get their services from the game's scope, which is built later than this root.
SVView* SV_Root::Instantiate(const engine::Entity& source, const std::string& name, SVManager& manager) const {
    ISceneRootScopeAdapter* scenes = ISceneRootScopeAdapter::Current();
    std::optional<LifetimeScope::ParentOverride> inside;
    if (scenes) inside.emplace(scenes->GetRoot());
    Container* resolver = scenes ? scenes->GetRoot().GetContainer() : resolver_;
    engine::Entity& object = GetWorld().Copy(source, &manager.Owner(), [&](engine::Entity& copy) {
        copy.name = name;
        if (resolver && !copy.Get<ISupplier>()) resolver->Inject(copy);
    });
    SVView* view = object.Get<SVView>();
    if (!view) {
        LogV2::LogError("[SV_Root] there is no SVView on " + name);
        engine::Destroy(object);
        return nullptr;
    }
    view->svManager = manager;
    manager.views.emplace_back(view);
    return view;
}

void SV_Root::Open(SVView& view, TypeView type, const std::string& name, const engine::Any& data) {
    SVManager& manager = *ManagerOf(type);
    AnalyticsHelper::LogOpenScene(name);
    view.typeView = type;
    manager.svview_stack.push_back({name, data});
    Follow(type, &view);
    SetData(view, data);
    manager.UpdateView(name, data);
}

// ---------------------------------------------------------------- screens and overlays
engine::Task<bool> SV_Root::LoadScreen(PopupID screenID, engine::Any data) {
    return LoadScreen(std::string(InfoPrefabs::NameOf(screenID)), std::move(data));
}
engine::Task<bool> SV_Root::LoadScreen(std::string screenName, engine::Any data) {
    const bool isShown = co_await LoadLayer(TypeView::SCREEN, screenName, std::move(data));
    if (isShown) OnSceneLoaded(screenName);
    co_return isShown;
}
engine::Task<bool> SV_Root::LoadOverlay(PopupID screenID, engine::Any data) {
    return LoadOverlay(std::string(InfoPrefabs::NameOf(screenID)), std::move(data));
}
engine::Task<bool> SV_Root::LoadOverlay(std::string screenName, engine::Any data) {
    return LoadLayer(TypeView::OVERLAY, std::move(screenName), std::move(data));
}

bool SV_Root::IsViewRequestDuplicated(TypeView type, const std::string& name) {
    if (name.empty() || loadingView_ == name) return true;
    const engine::Ref<SVView>& current = CurrentOf(type);
    if (current && current->Owner().name == name) return true;
    return HasHistory(type) && ManagerOf(type)->svview_stack.back().stateName == name;
}

engine::Task<bool> SV_Root::LoadLayer(TypeView type, std::string name, engine::Any data) {
    if (IsViewRequestDuplicated(type, name)) co_return false;
    const bool isForSong = SceneManager::IsPlayNext();
    engine::Ref<SVView> view;
    co_await GetView(name, type, [&view](SVView& found) { view = found; });
    if (view) Open(*view, type, name, data);
    else if (SceneManager::IsPlayNext() == isForSong)
        LogV2::LogError(type == TypeView::SCREEN ? "screen not found" : "overlay not found: " + name);
    co_return static_cast<bool>(view);
}

engine::Task<> SV_Root::GetView(std::string viewName, TypeView type, engine::Delegate<void(SVView&)> getComplete,
                                engine::Delegate<void(const std::string&)> getError) {
    if (loadingView_ == viewName) co_return LogV2::Log("view: " + viewName + " is loading!");
    loadingView_ = viewName;
    engine::Ref<SVView> view;
    try {
        view = co_await FindOrLoad(viewName, ManagerOf(type), [isForSong = SceneManager::IsPlayNext()] {
            return SceneManager::IsPlayNext() == isForSong;
        });
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& e) {
        LogV2::LogError(e.what());
    }
    if (loadingView_ == viewName) loadingView_.clear();
    if (view && getComplete) getComplete(*view);
    if (!view && getError) getError("FAILED to load state view popup with ID: " + viewName);
}

// ---------------------------------------------------------------- closing
void SV_Root::Close() {
    if (top) top->OnClose();
}
void SV_Root::OnKeyBack() {
    if (currentOverlayView) currentOverlayView->OnKeyBack();
    else if (top) top->OnKeyBack();
}
void SV_Root::CloseAllView(TypeView type) {
    if (!HasHistory(type)) return;
    SVManager& manager = *ManagerOf(type);
    manager.svview_stack.clear();
    Follow(type, nullptr);
    manager.HideTop();
}

}  // namespace game
