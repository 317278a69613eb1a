/*
 * Drives the older menu bar: it keeps the toggles in line with the current scene and, half a
 * second after being enabled, may point out the battle button. That hint needs the button, the
 * remote switch and a high enough player level.
 */
#include "game/legacy/menus/MainMenuController.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/HomeHelpers.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/SocialHelpers.h"

namespace game {

void MainMenuController::OnSet(const engine::Any& data) {
    // Data of another type is ignored. A Scenes value is wrapped into the Data that the base class
    // is given.
    if (const auto* next = data.Find<Scenes>()) MenuSceneUGUI::OnSet(Data{*next, {}, {}});
}

void MainMenuController::OnEnableFS() {
    RegisterEvent();
    ShowIfSet(goLifeCountdown2, false);
    if (btnHome) btnHome->SetSilently(true);
    // Compares only the beginning of the name, so a scene such as MergeSceneUI_3 selects the song
    // list as well.
    if (engine::KeyToText(SceneManager::CurrentScene()).starts_with("MergeSceneUI")) SetSonglist(true);
    engine::After(0.5, {this, &MainMenuController::ShowBattles});  // once its buttons are in their places
}
void MainMenuController::OnDisabled() {
    UnRegisterEvent();
    currentState = MainMenuState::None;
}

void MainMenuController::SetSonglist(bool isSongList) const {
    if (btnSongList) btnSongList->SetSilently(isSongList);
    if (btnchallenge) btnchallenge->SetSilently(false);
}

void MainMenuController::OpenChallenges() const {
    SSSceneManager::Instance()->Screen("MergeSceneUI", MergeSceneType::CHALLENGE);
}

// ---------------------------------------------------------------- what online battles are
void MainMenuController::ShowBattles() {
    ConfigManager& config = ConfigManager::Instance();
    if (!btnOnline || !config.GameConfigsFrb().onlineChallenge) return;
    // A player exactly at the configured level already sees the hint.
    if (TheProfile().Level() < config.GameConfigs().levelShowOnboardingOnline) return;
    const auto corners = btnOnline->WorldCorners();
    ActiveOnboardingOnline(corners[3], corners[0], btnOnline->WorldCenter());
}
void MainMenuController::ActiveOnboardingOnline(engine::Vec3 top, engine::Vec3 bot, engine::Vec3 end) {
    // Each marker takes the world place of a corner, then loses its local x and z, so only the
    // height remains.
    for (const auto& [marker, place] : {std::pair(tfTop, top), std::pair(tfBot, bot)}) {
        marker->SetPosition(place);
        marker->SetLocalPosition({0, marker->LocalPosition().y, 0});
    }
    const engine::Vec3 hand = tfHand->Position();
    // The hand moves in height alone, to the middle of the button.
    tfHand->SetPosition({hand.x, end.y, hand.z});
    ShowIfSet(goOnboardingOnline, true);
    // The event is raised one second after the hint has become visible.
    engine::After(1, {*this, [this] { playOnboarding(); }});
}
void MainMenuController::OffOnboardingOnline() const { ShowIfSet(goOnboardingOnline, false); }

}  // namespace game
