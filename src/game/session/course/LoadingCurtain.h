#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace engine {
class CanvasGroup;
}

namespace game {

class ITransitionManager;

// What hides the field until the play is ready: the loading screen, and perhaps the transition that led here.
class LoadingCurtain : public engine::Component, public Injected<LoadingCurtain> {
public:
    engine::Ref<engine::CanvasGroup> loadingCanvas;
    std::vector<engine::Ref<engine::Entity>> loadingBackground;  // what of it the transition shows, too

    void Construct(ITransitionManager* transitionManager) { transitions_ = transitionManager; }
    void ShowFailure();      // the player must be able to read it, and to answer
    void OnKeyBack() const;  // leads home from a failure; a song that is still coming is waited for
    void HideLevelLoaderUI() { WaitHide(); }

    DESCRIBED(LoadingCurtain, loadingCanvas, loadingBackground)

private:
    void OnCreated() override;
    bool IsInTransition() const;
    void ShowBackground(bool isShown) const;
    engine::Task<> WaitHide();

    ITransitionManager* transitions_ = nullptr;
};

}  // namespace game
