/*
 * Opens the game's first scene and decides who gets the back key. The key goes to the approval
 * page if that is open, then to a running tour, and otherwise to the scene stack of the base
 * class.
 */
#include "game/app/GameSceneManager.h"

#include "engine/input/Input.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/ads/AdHelper.h"
#include "game/app/MainGame.h"
#include "game/app/SceneManager.h"
#include "game/app/boot/GameInitializer.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/app/GameInfo.h"
#include "game/devtools/panel/GMTool.h"
#include "game/devtools/panel/info/FpsGraph.h"
#include "game/devtools/panel/log/Reporter.h"
#include "game/kit/Singleton.h"
#include "game/tutorial/steps/TutorialStepSystem.h"

namespace game {

void GameSceneManager::OnFirstSceneLoad() {
    if (developer::Has(developer::kShowOnStart)) Reporter::Show();
    if (Singleton::GameInfo().ShowFPSCounter) {
        GMTool::Show();  // so that a tap on the upper edge finds the panel
        GMTool::Instance()->Back();
        FpsGraph::SetVisible(true);
    }
    if (GameInitializer::accessGame()) MainGame::OpenHome();  // the player comes back from a small game
    else SceneManager::OpenScene(Scenes::SplashScreen);
}
void GameSceneManager::Quit() { SceneManager::QuitGame(); }

void GameSceneManager::ShowGMApprovalProcess() {
    if (!approvalProcess_) {
        // The copy is made once and attached to this object's entity; closing the page only hides
        // it, so the next call shows the same one.
        approvalProcess_ =
            engine::Copy(*engine::TheAssets().Load<engine::Template>("templates/devtools/GMApprovalProcess"), &Owner());
    }
    approvalProcess_->SetActive(true);
}
void GameSceneManager::OnFrame() {
    // A press that was taken skips the base class's whole frame, so one press cannot also close
    // the screen below.
    if (!engine::TheInput().Down(engine::kBackKey) || !TakesKeyBack()) SSSceneManager::OnFrame();
}
// The approval process lies above all screens, and so does a tour.
bool GameSceneManager::TakesKeyBack() {
    if (approvalProcess_ && approvalProcess_->OwnActive()) {
        approvalProcess_->SetActive(false);
        return true;
    }
    auto* tours = engine::TheWorld().FindAny<TutorialStepSystem>();
    // While an ad is showing, the tour leaves the key to the base class.
    if (!tours || !tours->IsRunning() || AdHelper::IsShowing()) return false;
    tours->OnKeyBack();
    return true;
}

}  // namespace game
