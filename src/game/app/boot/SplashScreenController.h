#pragma once
#include "game/app/stack/SSController.h"

namespace engine {
class CanvasGroup;
class Label;
}  // namespace engine

namespace game {

// The controller of the older splash scene, whose buttons and animations call it. A new player is sent to the
// onboarding scene where the test of the onboarding video says so.
class SplashScreenController : public SSController {
public:
    engine::Ref<engine::CanvasGroup> logo, retryButton;
    engine::Ref<engine::Entity> ab0, ab1, bg1, loadingAnimation;
    engine::Ref<engine::Label> lbMessage;
    float durationFadeIn = 0.1f, durationFadeOut = 0.1f, logoFadeOutDuration = 0.3f;

    void OnEnableFS() override;
    void Initialize();
    void EnterGame();  // once the logo has faded
    void GotoGame();
    void ShowTutorial();
    void ShowLoading() { loadingAnimation->SetActive(true); }
    void ShowMessage(std::string text);
    void HideMessage();
    void ShowRetryButton();
    void HideRetryButton();
    DESCRIBED(SplashScreenController, logo, retryButton, ab0, ab1, bg1, loadingAnimation, lbMessage, durationFadeIn,
              durationFadeOut, logoFadeOutDuration, Initialize, EnterGame, GotoGame, ShowTutorial, ShowLoading,
              ShowMessage, HideMessage, ShowRetryButton, HideRetryButton)

private:
    void SplashScreenFinished();
};

}  // namespace game
