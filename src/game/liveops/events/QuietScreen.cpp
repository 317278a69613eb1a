#include "game/liveops/events/QuietScreen.h"

#include "engine/scene/World.h"
#include "game/app/SceneManager.h"
#include "game/app/boot/SplashSceneUGUI.h"
#include "game/config/ConfigManager.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/tutorial/steps/TutorialStepSystem.h"
#include "game/ui/views/ScreenCover.h"

namespace game {

QuietScreen::QuietScreen() {
    messages_.Add(MessageBusType::OnChangeScene, {self_, [this](const Message& message) {
                                                      const auto* next = message.data.Find<Scenes>();
                                                      isLeaving_ = next && *next == Scenes::GamePlay;
                                                  }});
    messages_.Add(MessageBusType::OnSceneLoaded, {self_, [this](const Message&) { isLeaving_ = false; }});
}

bool QuietScreen::IsThere() const {
    const Scenes scene = SceneManager::CurrentScene();
    return !isLeaving_ && (scene == Scenes::MergeSceneUI_3 || scene == Scenes::ResultUI);
}

bool QuietScreen::IsQuiet() const {
    if (!IsThere() || !IsFreeOfPopups()) return false;
    const auto* tours = engine::TheWorld().FindAny<TutorialStepSystem>();
    return !IsCoveredBy({Cover::Screen, Cover::Overlay, Cover::ScenePopup}) && !SplashSceneUGUI::me() &&
           !(tours && tours->IsRunning());
}

bool QuietScreen::IsSongList() const {
    const MergeSceneType tab = ConfigManager::Instance().CurrentSceneType();
    return SceneManager::CurrentScene() == Scenes::MergeSceneUI_3 &&
           (tab == MergeSceneType::HOME || tab == MergeSceneType::NONE) && IsQuiet();
}

}  // namespace game
