#include "game/session/course/PlayExits.h"

#include "engine/files/Preferences.h"
#include "engine/scene/Scenes.h"
#include "game/app/SceneManager.h"
#include "game/app/boot/LazyConfigLoader.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/home/SmoothSwichScene.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"
#include "game/result/AfterPlay.h"
#include "game/result/PlaySettlement.h"
#include "game/session/course/AdBreak.h"
#include "game/ui/transitions/ITransitionManager.h"

namespace game {
namespace {

void Cover() { SmoothSwichScene::Instance().Show(true, 0.2f); }

}  // namespace

void PlayExits::GoHome() {
    LazyConfigLoader& sheets = LazyConfigLoader::Instance();
    if (!sheets.IsUsingLazyConfigLoader) return BackToMainMenu();
    sheets.NextLazyParseConfig += {this, &PlayExits::BackToMainMenu};
    sheets.StartLazyLoading();
}

void PlayExits::GoHomeWithPay() {
    ClosePlay();
    SettlePlay(scope_);
    Cover();
    GoHome();
}

// The result scene sees that the song was begun again, and starts it without showing a result.
void PlayExits::BeginAgain() const {
    if (PlayerDataService::Instance().IsTutorialDone()) SettlePlay(scope_);
    Cover();
    SceneManager::OpenScene(Scenes::ResultUI);
}

void PlayExits::BackToMainMenu() const {
    SceneManager::OpenScene(Scenes::MergeSceneUI_3, {}, false, false, [transitions = transitions_](SSController&) {
        if (!transitions || !transitions->IsActive(TransitionID::SongLoading)) return;
        transitions->EndTransitionAsync(TransitionID::SongLoading);
    });
}

void PlayExits::LeaveForcedTutorial() {
    engine::ThePreferences().SetInt("PREF_FORCE_TUTORIAL_STATE", 0);
    engine::ThePreferences().Save();
    SceneManager::OpenScene(Scenes::MergeSceneUI_3);
}

void PlayExits::GoToResultScene() {
    Cover();
    const auto& result = Singleton::FeatureConfig().SongResult;
    const bool isAtHome = PlayerDataService::Instance().IsTutorialDone() && result.IsEnabled() &&
                          result.Config().ResultCardLocation == ResultCardLocation::Home;
    if (!isAtHome) return SceneManager::OpenScene(Scenes::ResultUI);
    ConfigManager::Instance().SetCurrentSceneType(MergeSceneType::HOME);
    SceneManager::OpenScene(Scenes::MergeSceneUI_3);
}

void PlayExits::GoToEventScene() {
    StoreEventSong(signalBus_);
    OpenEventScene();
}

engine::Task<> PlayExits::OpenEventScene() {
    constexpr double kUntilCovered = 0.5;  // seconds until the transition covers the screen
    co_await adBreak->ShowInterstitial();
    if (!engine::Scenes::Has("LavaQuest")) {
        Cover();
        co_return BackToMainMenu();
    }
    if (transitions_) transitions_->PlayTransitionAsync(TransitionID::LavaQuest);
    co_await engine::UnscaledSeconds(kUntilCovered);
    SceneManager::OpenScene(Scenes::LavaQuest, {}, false, true);
}

}  // namespace game
