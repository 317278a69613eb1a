#include "game/home/older/LevelBarUGUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/tables/RewardTables.h"
#include "game/home/HomeHelpers.h"
#include "game/player/PlayerDataService.h"
#include "game/result/ResultSceneController.h"

namespace game {
namespace {

bool IsCountingExperience() { return ResultSceneController::Instance() && ResultSceneController::Instance()->expUping; }

}  // namespace

void LevelBarUGUI::OnEnabled() {
    ShowIfSet(ecffectLevelUp, false);
    for (const MessageBusType type : {MessageBusType::LogedIntoServer, MessageBusType::UserLevelChanged}) {
        messages_.Add(type, {*this, [this](const Message&) { RefeshLevelBar(); }});
    }
    RefeshLevelBar();
}

void LevelBarUGUI::RefeshLevelBar() const {
    PlayerDataModel& profile = PlayerDataService::Instance().GetPlayerData();
    const auto& levels = ConfigManager::Instance().configUserLevel;
    const auto configLv = levels ? levels->GetConfigUserByLevel(profile.level) : nullptr;
    lblLevel->SetNumber(configLv ? profile.level : 1);
    if (configLv && profile.level == 1 && profile.exp_next_level == 0)
        profile.SetExpNextLevel(configLv->expNextToLevelUp);
    const int needed = configLv ? configLv->expNextToLevelUp : 0;
    progressbar->Set(needed >= 1 ? 1 - static_cast<float>(profile.exp_next_level) / static_cast<float>(needed) : 0);
}

void LevelBarUGUI::playEccfecLevelUp(int level) const {
    lblLevel->SetNumber(level);
    ShowIfSet(ecffectLevelUp, false);  // so that it plays anew
    ShowIfSet(ecffectLevelUp, true);
}

void LevelBarUGUI::OpenLeaderBoard() const {
    if (!IsCountingExperience() && SceneManager::CurrentScene() != Scenes::ResultUI)
        MessageBus::Announce({MessageBusType::MenuBtnLeaderBoardClick, {}});
}

void LevelBarUGUI::OpenProfile() const {
    if (!IsCountingExperience()) SceneManager::OpenPopup(Scenes::ProfilePopup);
}

}  // namespace game
