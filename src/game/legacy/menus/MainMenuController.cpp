#include "game/legacy/menus/MainMenuController.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/app/SceneManager.h"
#include "game/home/HomeHelpers.h"

namespace game {

void MainMenuController::OnSet(const engine::Any& data) {
    if (const auto* next = data.Find<Scenes>()) MenuSceneUGUI::OnSet(Data{*next, {}, {}});
}

void MainMenuController::OnEnableFS() {
    RegisterEvent();
    ShowIfSet(goLifeCountdown2, false);
    if (btnHome) btnHome->Set(true);
    if (engine::KeyToText(SceneManager::CurrentScene()).starts_with("MergeSceneUI")) SetSonglist(true);
}
void MainMenuController::OnDisabled() {
    UnRegisterEvent();
    currentState = MainMenuState::None;
}

void MainMenuController::SetSonglist(bool isSongList) const {
    if (btnSongList) btnSongList->Set(isSongList);
    if (btnchallenge) btnchallenge->Set(false);
}

void MainMenuController::ActiveOnboardingOnline(engine::Vec3 top, engine::Vec3 bot, engine::Vec3 end) {
    for (const auto& [marker, place] : {std::pair(tfTop, top), std::pair(tfBot, bot)}) {
        marker->SetPosition(place);
        marker->SetLocalPosition({0, marker->LocalPosition().y, 0});
    }
    const engine::Vec3 hand = tfHand->Position();
    tfHand->SetPosition({hand.x, end.y, hand.z});
    ShowIfSet(goOnboardingOnline, true);
    engine::After(1, {*this, [this] { playOnboarding(); }});
}
void MainMenuController::OffOnboardingOnline() const { ShowIfSet(goOnboardingOnline, false); }

}  // namespace game
