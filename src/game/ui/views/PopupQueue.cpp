// How SV_Root shows popups: one at a time, and the others wait.
#include "game/app/SceneManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Contains.h"
#include "game/songs/play/StartPlay.h"
#include "game/tutorial/steps/TutorialStepSystem.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/views/ScreenCover.h"
#include "game/ui/views/layers/SVManager.h"

namespace game {
namespace {

bool IsTourRunning() {
    const auto* tours = engine::TheWorld().FindAny<TutorialStepSystem>();
    return tours && tours->IsRunning();
}

// Popups are held back for the tour that follows a first level. At home they come again once it is over.
engine::Routine AllowAfterTour(std::function<void()> allow) {
    constexpr double kLook = 0.5, kCalm = 2;  // seconds
    for (double calm = 0; SV_Root::Instance().IsBlockingPopup() && calm < kCalm;) {
        co_await engine::UnscaledSeconds(kLook);
        const bool isCalm = SceneManager::CurrentScene() == Scenes::MergeSceneUI_3 &&
                            !SV_Root::Instance().HavePopup() && !IsTourRunning();
        calm = isCalm ? calm + kLook : 0;
    }
    allow();
}

// Whether a popup that is asked for now belongs to the next song. On the way there only one that cannot wait does: the
// others come from the menu that is being left.
bool IsForSong(bool queueable) { return SceneManager::IsPlayNext() && (SceneManager::IsPlayScene() || !queueable); }

}  // namespace

void SV_Root::OnSceneUnloaded(const std::string& /*name*/) {
    if (SceneManager::CurrentScene() != Scenes::MergeSceneUI_3) isBlockingPopup_ = false;
    else if (isBlockingPopup_) StartStep(AllowAfterTour([this] { isBlockingPopup_ = false; }));
}

bool SV_Root::IsIgnoreBlockPopup(PopupID id) {
    return id == PopupID::InterstitialBreakPopup || id == PopupID::LevelUpPopup || id == PopupID::GetMoreCoinsPopup;
}

engine::Task<PopupAnswer> SV_Root::LoadPopup(PopupID popupID, engine::Any data, bool queueable, int priority) {
    if (IsPopupBlocked(popupID)) co_return PopupAnswer::Refused;
    co_return co_await RequestPopup({std::string(InfoPrefabs::NameOf(popupID)), std::move(data), priority}, queueable);
}
engine::Task<PopupAnswer> SV_Root::LoadPopup(std::string popupName, engine::Any data, bool queueable) {
    const std::optional<PopupID> id = InfoPrefabs::Find(popupName);
    if (!id) co_return PopupAnswer::Refused;
    co_return co_await LoadPopup(*id, std::move(data), queueable, 0);
}
engine::Task<PopupAnswer> SV_Root::LoadPopupAsync(PopupID popupID, engine::Any data, bool queueable, int priority) {
    return LoadPopupClean(std::string(InfoPrefabs::NameOf(popupID)), std::move(data), queueable, priority);
}
engine::Task<PopupAnswer> SV_Root::LoadPopupClean(std::string popupName, engine::Any data, bool queueable,
                                                  int priority) {
    const bool hasToWait = queueable && HasToWait();
    const auto answer = RequestPopup({std::move(popupName), std::move(data), priority}, queueable);
    if (hasToWait && !answer.Done()) co_return PopupAnswer::Queued;
    co_return co_await answer;
}

std::vector<SVHistory>& SV_Root::Queue() const {
    return ManagerOf(TypeView::POPUP)->svview_queue[SceneManager::CurrentScene()];
}

bool SV_Root::IsPopupRequestDuplicated(const std::string& name) const {
    return name.empty() || currentLoadingPopup_ == name || (top && top->Owner().name == name) ||
           Contains(Queue(), name, &SVHistory::stateName);
}

// Not below a notice, which hides no popup, nor one that is closing. Nor over an overlay that is removed when it
// closes: that would be gone once the popup has closed.
bool SV_Root::IsBelowOverlay() const {
    if (!HasHistory(TypeView::OVERLAY)) return false;
    const SVManager& overlays = *ManagerOf(TypeView::OVERLAY);
    const SVView* shown = overlays.GetView(overlays.svview_stack.back().stateName);
    return shown && !shown->ignoreFade && !shown->removeOnClose;
}

engine::Task<PopupAnswer> SV_Root::RequestPopup(SVHistory request, bool queueable) {
    if (!ManagerOf(TypeView::POPUP) || IsPopupRequestDuplicated(request.stateName)) co_return PopupAnswer::Refused;
    if (queueable && HasToWait()) {
        Queue().push_back(request);
        std::ranges::stable_sort(Queue(), std::greater(), &SVHistory::priority);
    } else if (top || IsBelowOverlay()) {
        const bool isShown = co_await LoadOverlay(request.stateName, request.data);
        co_return isShown ? PopupAnswer::OverTheOther : PopupAnswer::Refused;
    } else {
        ShowPopup(request, IsForSong(queueable));
    }
    co_return co_await request.answer.Task();
}

// When several popups load at once, only the latest one opens. A menu's does not open over a song that was begun
// meanwhile, nor a song's in a menu.
engine::Task<> SV_Root::ShowPopup(SVHistory request, bool isForSong) {
    const std::string& name = request.stateName;
    const auto isLatest = [this, token = ++popupLoadToken_] { return token == popupLoadToken_; };
    const auto isWanted = [isLatest, isForSong] { return isLatest() && SceneManager::IsPlayNext() == isForSong; };
    currentLoadingPopup_ = name;
    engine::Ref<SVView> view;
    try {
        view = co_await FindOrLoad(name, ManagerOf(TypeView::POPUP), isWanted);
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& e) {
        LogV2::LogError("[SV_Root] LoadPopup failed: " + name + "\n" + e.what());
    }
    if (isLatest()) currentLoadingPopup_.clear();
    if (view) {
        Open(*view, TypeView::POPUP, name, request.data);
        OnPopupLoaded(name);
    }
    request.answer.Complete(view ? PopupAnswer::Opened : PopupAnswer::Refused);
}

void SV_Root::OnLoadPopupComplete(SVView* view, const std::string& popupName, const engine::Any& data) {
    if (!view || !ManagerOf(TypeView::POPUP)) return LogV2::LogError("popup not found");
    if (view == top.Get()) view->OnSet(data);
    else Open(*view, TypeView::POPUP, popupName, data);
    OnPopupLoaded(popupName);
}

void SV_Root::DropLoadingPopup() {
    ++popupLoadToken_;
    currentLoadingPopup_.clear();
}

void SV_Root::EnqueuePopupFlow(std::vector<PopupRequest> requests) {
    if (requests.empty() || !ManagerOf(TypeView::POPUP)) return;
    std::ranges::stable_sort(requests, std::greater(), &PopupRequest::priority);
    for (PopupRequest& next : requests) {
        Queue().push_back({std::string(InfoPrefabs::NameOf(next.popupId)), std::move(next.data), next.priority});
    }
    TryShowNextPopup();
}

// A tour points at something, which a popup would hide: popups come after it. Below an overlay nobody would see them.
bool SV_Root::HasToWait() const { return IsPopupBusy() || IsCoveredBy({Cover::Overlay}) || IsTourRunning(); }

// The next popup comes once the last one is gone, however it was closed, unless a song is about to begin.
void SV_Root::OnFrame() {
    const SVManager* popups = ManagerOf(TypeView::POPUP);
    if (popups && popups->GetViewQueueCount() > 0 && !popups->isBusy() && !IsSongStarting()) TryShowNextPopup();
}

void SV_Root::TryShowNextPopup() {
    if (!ManagerOf(TypeView::POPUP) || Queue().empty() || HasToWait()) return;
    SVHistory next = std::move(Queue().front());
    Queue().erase(Queue().begin());
    ShowPopup(std::move(next), IsForSong(true));
}

void SV_Root::NotifyPopupClosed(const SVView& closedView) {
    if (closedView.typeView == TypeView::POPUP && isBlockingPopup_)
        StartStep(AllowAfterTour([this] { isBlockingPopup_ = false; }));
}

}  // namespace game
