/*
 * Opens the scene MergeSceneUI_1 and hands it SETTING as the tab to show.
 */
#include "game/legacy/menus/widgets/BtnController.h"

#include "game/app/SceneManager.h"
#include "game/kit/screens/MergeSceneType.h"

namespace game {

void BtnController::GotoSetting() const { SceneManager::OpenScene(Scenes::MergeSceneUI_1, MergeSceneType::SETTING); }

}  // namespace game
