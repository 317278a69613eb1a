#include "game/ui/views/ScreenCover.h"

#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/views/layers/SVManager.h"

namespace game {
namespace {

bool IsSceneChanging() {
    const auto* stack = SSSceneManager::Instance();
    return stack && (stack->GetIsLoadingShield() || stack->M_IsBusy());
}

bool IsThere(Cover cover, const SV_Root& views, std::string_view besides) {
    switch (cover) {
        case Cover::ComingPopup: return views.LoadingPopup();
        case Cover::ShownPopup: return views.top && views.CurrentPopup() != besides;
        case Cover::OpenPopup: return views.HavePopup() && views.CurrentPopup() != besides;
        case Cover::WaitingPopup: return views.ManagerOf(TypeView::POPUP)->GetViewQueueCount() > 0;
        case Cover::Screen: return views.HaveScreen();
        // A notice slides in and leaves by itself, and what lies beside it goes on.
        case Cover::Overlay:
            return views.HaveOverlay() && !(views.currentOverlayView && views.currentOverlayView->ignoreFade);
        default: return false;
    }
}

}  // namespace

bool IsCoveredBy(std::initializer_list<Cover> covers, std::string_view besides) {
    const SV_Root* views = SV_Root::Known();
    return std::ranges::any_of(covers, [&](Cover cover) {
        if (cover == Cover::ScenePopup) return SceneManager::HasPopup();
        if (cover == Cover::SceneChange) return IsSceneChanging();
        return views && IsThere(cover, *views, besides);
    });
}

bool IsFreeOfPopups() {
    return SV_Root::Known() && !IsCoveredBy({Cover::ComingPopup, Cover::ShownPopup, Cover::WaitingPopup});
}

}  // namespace game
