#include "game/app/boot/SplashScreenController.h"

#include "engine/files/Preferences.h"
#include "engine/ui/UiTweens.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/boot/StartUpChecks.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/home/SmoothSwichScene.h"
#include "game/player/GlobalService.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

void SplashScreenController::OnEnableFS() {
    ab0->SetActive(false);
    ab1->SetActive(true);
    bg1->SetActive(true);
    SmoothSwichScene::Instance().OffBG();
}

void SplashScreenController::Initialize() {
    lbMessage->Owner().SetActive(false);
    retryButton->Owner().SetActive(false);
    loadingAnimation->SetActive(false);
}

void SplashScreenController::EnterGame() {
    engine::FadeTo(*logo, 0, logoFadeOutDuration).OnComplete({this, &SplashScreenController::SplashScreenFinished});
}

void SplashScreenController::SplashScreenFinished() {
    StartUpChecks::CheckSession();
    SmoothSwichScene::Instance().Show(true, 0.2f);
    const bool isNew = GlobalService::IsNewUser();
    AnalyticsHelper::LogNormalAnalytic("FN Loading End");
    SceneManager::LoadMenuFirst({});
    if (isNew) AnalyticsHelper::LogNormalAnalytic("FN New User");
    AnalyticsHelper::LogNormalAnalytic("FN Game Start");
    const int video = isNew ? ABTestManager::ABTestingOnboardingVideo() : 0;
    if (video == 0) return GotoGame();
    if (video != 1) engine::ThePreferences().SetText("ABOnboadingType", "B");
    SceneManager::OpenScene(Scenes::OnBoarding);
}

void SplashScreenController::GotoGame() { SceneManager::OpenScene(Scenes::MergeSceneUI_3, {}, false, true); }

void SplashScreenController::ShowTutorial() {
    StartPlay(ConfigManager::Instance().configSongData()->records.at(0), {.transition = PlayTransition::None});
}

void SplashScreenController::ShowMessage(std::string text) {
    lbMessage->text = std::move(text);
    lbMessage->Owner().SetActive(true);
    engine::FadeTo(*lbMessage, 1, durationFadeIn).From(0);
    loadingAnimation->SetActive(false);
}

void SplashScreenController::HideMessage() { engine::FadeTo(*lbMessage, 0, durationFadeOut).From(1); }

void SplashScreenController::ShowRetryButton() {
    retryButton->Owner().SetActive(true);
    engine::FadeTo(*retryButton, 1, durationFadeIn).From(0);
    loadingAnimation->SetActive(false);
}

void SplashScreenController::HideRetryButton() {
    retryButton->Owner().SetActive(false);
    ShowLoading();
}

}  // namespace game
