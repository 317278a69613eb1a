#include "game/session/course/LoadingCurtain.h"

#include "engine/ui/UiTweens.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/player/PlayerDataService.h"
#include "game/session/loading/LoadingInfoPanel.h"
#include "game/ui/transitions/ITransitionManager.h"

namespace game {

bool LoadingCurtain::IsInTransition() const {
    return transitions_ && transitions_->IsActive(TransitionID::SongLoading);
}

void LoadingCurtain::OnCreated() {
    const bool hasTransition = Singleton::FeatureConfig().SongLoadingTransitionConfig.IsEnabled() && IsInTransition();
    if (hasTransition && PlayerDataService::Instance().IsTutorialDone()) ShowBackground(false);
}

void LoadingCurtain::ShowBackground(bool isShown) const {
    for (const auto& part : loadingBackground) {
        if (part) part->SetActive(isShown);
    }
}

void LoadingCurtain::ShowFailure() {
    ShowBackground(true);
    if (IsInTransition()) transitions_->EndTransitionAsync(TransitionID::SongLoading);
}

void LoadingCurtain::OnKeyBack() const {
    auto* panel = loadingCanvas ? loadingCanvas->Owner().GetBelow<LoadingInfoPanel>() : nullptr;
    if (panel && panel->AreButtonsShown()) panel->ButtonHome_OnClick();
}

engine::Task<> LoadingCurtain::WaitHide() {
    const bool isInTransition = IsInTransition();
    if (isInTransition) EventSystemController::Instance().AddEventSystemLocker(*this);
    co_await engine::NextFrame();
    if (const engine::Ref<engine::CanvasGroup> canvas = loadingCanvas) {
        canvas->blocksTouches = false;
        // The start tile's own words stand where this panel's do.
        if (const auto* panel = canvas->Owner().GetBelow<LoadingInfoPanel>()) panel->Owner().SetActive(false);
        engine::FadeTo(*canvas, 0, 1).From(1).OnComplete([canvas] { canvas->Owner().SetActive(false); });
    }
    if (!isInTransition) co_return;
    co_await transitions_->EndTransitionAsync(TransitionID::SongLoading);
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
}

}  // namespace game
