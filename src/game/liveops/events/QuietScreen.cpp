#include "game/liveops/events/QuietScreen.h"

#include "engine/scene/World.h"
#include "game/app/SceneManager.h"
#include "game/app/boot/SplashSceneUGUI.h"
#include "game/config/ConfigManager.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/liveops/popups/IngamePopupSystem.h"
#include "game/result/ResultNews.h"
#include "game/songs/play/StartPlay.h"
#include "game/tutorial/steps/TutorialStepSystem.h"
#include "game/ui/views/ScreenCover.h"

namespace game {

bool QuietScreen::IsThere() {
    const Scenes scene = SceneManager::CurrentScene();
    return !IsSongStarting() && (scene == Scenes::MergeSceneUI_3 || scene == Scenes::ResultUI);
}

bool QuietScreen::IsUncovered() {
    if (!IsThere() || !IsFreeOfPopups() || IngamePopupSystem::Instance().IsShowing) return false;
    const auto* tours = engine::TheWorld().FindAny<TutorialStepSystem>();
    return !IsCoveredBy({Cover::Screen, Cover::Overlay, Cover::ScenePopup}) && !SplashSceneUGUI::me() &&
           !(tours && tours->IsRunning());
}

bool QuietScreen::IsQuiet() {
    return IsUncovered() && !EventSystemController::Instance().IsLocked() && !ResultNews::IsLeft();
}

bool QuietScreen::IsHome() { return SceneManager::CurrentScene() == Scenes::MergeSceneUI_3 && IsQuiet(); }

bool QuietScreen::IsSongList() {
    const MergeSceneType tab = ConfigManager::Instance().CurrentSceneType();
    return (tab == MergeSceneType::HOME || tab == MergeSceneType::NONE) && IsHome();
}

}  // namespace game
