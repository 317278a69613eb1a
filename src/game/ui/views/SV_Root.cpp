#include "game/ui/views/SV_Root.h"

#include "engine/scene/Assets.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Contains.h"
#include "game/ui/views/SVManager.h"
#include "game/ui/views/SVView.h"

namespace game {
namespace {

engine::PerRun<engine::Ref<SV_Root>> known;
const std::string kViews = "templates/views/";
constexpr const char* kRoot = "SV_Root";

engine::Ref<SVView>& CurrentOf(SV_Root& root, TypeView type) {
    if (type == TypeView::OVERLAY) return root.currentOverlayView;
    return type == TypeView::POPUP ? root.currentPopupView : root.currentScreenView;
}

}  // namespace

SV_Root* SV_Root::Known() { return known->Get(); }
SV_Root& SV_Root::Instance() {
    if (SV_Root* live = Known()) return *live;
    SV_Root* found = engine::TheWorld().FindAny<SV_Root>();
    if (!found && HasView(kRoot)) {
        found = engine::Copy(*engine::TheAssets().Load<engine::Template>(kViews + kRoot)).Get<SV_Root>();
    }
    if (!found) found = &engine::Create(kRoot).Add<SV_Root>();
    *known = found;
    return *found;
}
bool SV_Root::HasView(std::string_view viewName) {
    return !platform::TheAddressables().Locate(std::string(viewName)).empty();
}

void SV_Root::OnCreated() {
    *known = this;
    engine::TheWorld().MakePersistent(Owner().Root());
}
void SV_Root::OnEnabled() { engine::TheScenes().unloaded += {this, &SV_Root::OnSceneUnloaded}; }
void SV_Root::OnDisabled() { engine::TheScenes().unloaded -= {this, &SV_Root::OnSceneUnloaded}; }
void SV_Root::OnSceneUnloaded(const std::string& /*name*/) {
    if (SceneManager::CurrentScene() != Scenes::MergeSceneUI_3) isBlockingPopup_ = false;
}

bool SV_Root::IsIgnoreBlockPopup(PopupID id) {
    return id == PopupID::InterstitialBreakPopup || id == PopupID::LevelUpPopup || id == PopupID::GetMoreCoinsPopup;
}
SVManager* SV_Root::ManagerOf(TypeView type) const {
    const auto found = std::ranges::find_if(sv_ctrl, [&](const auto& m) { return m && m->typeView == type; });
    return found == sv_ctrl.end() ? nullptr : found->Get();
}
bool SV_Root::HasHistory(TypeView type) const {
    const SVManager* manager = ManagerOf(type);
    return manager && !manager->svview_stack.empty();
}
std::string SV_Root::CurrentPopup() {
    if (HavePopup()) return ManagerOf(TypeView::POPUP)->svview_stack.back().stateName;
    return top ? top->Owner().name : "";
}
std::string SV_Root::CurrentScreen() {
    return HaveScreen() ? ManagerOf(TypeView::SCREEN)->svview_stack.back().stateName : "";
}

// ---------------------------------------------------------------- popups
engine::Task<PopupAnswer> SV_Root::LoadPopup(PopupID popupID, engine::Any data, bool queueable, int priority) {
    if (IsPopupBlocked(popupID)) co_return PopupAnswer::Refused;
    co_return co_await LoadPopupClean(std::string(InfoPrefabs::NameOf(popupID)), std::move(data), queueable, priority);
}
engine::Task<PopupAnswer> SV_Root::LoadPopup(std::string popupName, engine::Any data, bool queueable) {
    const std::optional<PopupID> id = InfoPrefabs::Find(popupName);
    if (!id) co_return PopupAnswer::Refused;
    co_return co_await LoadPopup(*id, std::move(data), queueable, 0);
}

bool SV_Root::IsPopupRequestDuplicated(const SVManager& manager, const std::string& name, const SV_Root& root) {
    if (name.empty() || (root.isPopupLoading_ && root.currentLoadingPopup_ == name)) return true;
    if (root.top && root.top->Owner().name == name) return true;
    const auto queue = manager.svview_queue.find(SceneManager::CurrentScene());
    return queue != manager.svview_queue.end() && Contains(queue->second, name, &SVHistory::stateName);
}

engine::Task<PopupAnswer> SV_Root::LoadPopupClean(std::string popupName, engine::Any data, bool queueable,
                                                  int priority) {
    const engine::Ref<SVManager> manager = ManagerOf(TypeView::POPUP);
    if (!manager || IsPopupRequestDuplicated(*manager, popupName, *this)) co_return PopupAnswer::Refused;
    if (queueable && IsPopupBusy()) {
        std::vector<SVHistory>& queue = manager->svview_queue[SceneManager::CurrentScene()];
        queue.push_back({popupName, std::move(data), priority});
        std::ranges::stable_sort(queue, std::greater(), &SVHistory::priority);
        co_return PopupAnswer::Queued;
    }
    if (top) {
        const bool isShown = co_await LoadOverlay(popupName, std::move(data));
        co_return isShown ? PopupAnswer::OverTheOther : PopupAnswer::Refused;
    }
    // The latest of several that load at once is the one that opens.
    const int token = ++popupLoadToken_;
    isPopupLoading_ = true;
    currentLoadingPopup_ = popupName;
    engine::Ref<SVView> view;
    try {
        view = co_await GetView(popupName, manager);
    } catch (const std::exception& e) { LogV2::LogError("[SV_Root] LoadPopup failed: " + popupName + "\n" + e.what()); }
    if (token != popupLoadToken_) co_return PopupAnswer::Refused;
    isPopupLoading_ = false;
    currentLoadingPopup_.clear();
    if (!view) {
        TryShowNextPopup();
        co_return PopupAnswer::Refused;
    }
    view->typeView = TypeView::POPUP;
    Open(*view, popupName, data);
    top = view;
    OnPopupLoaded(popupName);
    co_return PopupAnswer::Opened;
}

void SV_Root::Open(SVView& view, const std::string& name, const engine::Any& data) {
    SVManager& manager = *view.svManager;
    AnalyticsHelper::LogOpenScene(name);
    manager.svview_stack.push_back({name, data, 0});
    Follow(view.typeView, &view);
    GetWorld().Call(view, "OnSet", [&] { view.OnSet(data); });
    manager.UpdateView(name, data);
}

void SV_Root::EnqueuePopupFlow(std::vector<PopupRequest> requests) {
    SVManager* manager = ManagerOf(TypeView::POPUP);
    if (requests.empty() || !manager) return;
    std::ranges::stable_sort(requests, std::greater(), &PopupRequest::priority);
    std::vector<SVHistory>& queue = manager->svview_queue[SceneManager::CurrentScene()];
    for (PopupRequest& request : requests) {
        queue.push_back({std::string(InfoPrefabs::NameOf(request.popupId)), std::move(request.data), request.priority});
    }
    TryShowNextPopup();
}
void SV_Root::TryShowNextPopup() {
    SVManager* manager = ManagerOf(TypeView::POPUP);
    if (!manager || IsPopupBusy()) return;
    std::vector<SVHistory>& queue = manager->svview_queue[SceneManager::CurrentScene()];
    if (queue.empty()) return;
    const SVHistory next = queue.front();
    queue.erase(queue.begin());
    LoadPopupClean(next.stateName, next.data, false, next.priority);
}
void SV_Root::NotifyPopupClosed(const SVView& closedView) {
    if (closedView.typeView != TypeView::POPUP || top) return;
    currentPopupView = nullptr;
    TryShowNextPopup();
}

void SV_Root::Follow(TypeView type, SVView* shown) {
    CurrentOf(*this, type) = shown;
    if (type == TypeView::POPUP) top = shown;
    if (shown && canvas) canvas->reference = shown->CanvasScalerReference;
}
void SV_Root::ForgetView(const SVView& view) {
    if (view.svManager) view.svManager->Forget(view.Owner().name);
    if (top.Get() == &view) top = nullptr;
    if (!isPopupLoading_) NotifyPopupClosed(view);
}

// ---------------------------------------------------------------- screens and overlays
bool SV_Root::IsViewRequestDuplicated(TypeView type, const std::string& name) const {
    if (name.empty() || loadingView_ == name) return true;
    const engine::Ref<SVView>& current = CurrentOf(const_cast<SV_Root&>(*this), type);
    if (current && current->Owner().name == name) return true;
    return HasHistory(type) && ManagerOf(type)->svview_stack.back().stateName == name;
}
engine::Task<bool> SV_Root::LoadScreen(std::string screenName, engine::Any data) {
    const bool isShown = co_await LoadLayer(TypeView::SCREEN, screenName, std::move(data));
    if (isShown) OnSceneLoaded(screenName);
    co_return isShown;
}
engine::Task<bool> SV_Root::LoadOverlay(std::string screenName, engine::Any data) {
    co_return co_await LoadLayer(TypeView::OVERLAY, std::move(screenName), std::move(data));
}
engine::Task<bool> SV_Root::LoadLayer(TypeView type, std::string name, engine::Any data) {
    const engine::Ref<SVManager> manager = ManagerOf(type);
    if (!manager || IsViewRequestDuplicated(type, name)) co_return false;
    loadingView_ = name;
    engine::Ref<SVView> view;
    try {
        view = co_await GetView(name, manager);
    } catch (const std::exception& e) { LogV2::LogError("[SV_Root] loading failed: " + name + "\n" + e.what()); }
    if (loadingView_ == name) loadingView_.clear();
    if (!view) {
        LogV2::LogError(type == TypeView::SCREEN ? "screen not found" : "overlay not found: " + name);
        co_return false;
    }
    view->typeView = type;
    Open(*view, name, data);
    co_return true;
}

engine::Task<engine::Ref<SVView>> SV_Root::GetView(std::string name, engine::Ref<SVManager> manager) {
    if (SVView* made = manager->GetView(name)) {
        if (!made->InstantNewWhenGet()) co_return made;
        manager->DestroyView(*made);
    }
    if (!HasView(name)) co_return nullptr;
    const auto asset = co_await Singleton::AddressablesLoader().LoadAsset<engine::Template>(name);
    if (!asset || !manager) co_return nullptr;
    if (SVView* made = manager->GetView(name)) co_return made;  // somebody else was quicker
    // Off until it is shown, and supplied before it is created.
    const auto prepare = [&](engine::Entity& copy) {
        copy.name = name;
        if (resolver_) resolver_->Inject(copy);
    };
    engine::Entity& object = engine::Copy(*asset, &manager->Owner(), prepare);
    SVView* view = object.Get<SVView>();
    if (!view) {
        engine::Destroy(object);
        co_return nullptr;
    }
    view->svManager = manager;
    manager->views.emplace_back(view);
    co_return view;
}

// ---------------------------------------------------------------- closing
void SV_Root::Close() {
    if (top) top->OnClose();
}
void SV_Root::OnKeyBack() {
    if (top) top->OnKeyBack();
}
void SV_Root::CloseAllView(TypeView type) {
    SVManager* manager = ManagerOf(type);
    if (!manager || manager->svview_stack.empty()) return;
    manager->UpdateView("");
    manager->svview_stack.clear();
    Follow(type, nullptr);
}

}  // namespace game
