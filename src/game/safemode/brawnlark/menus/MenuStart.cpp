#include "game/safemode/brawnlark/menus/MenuStart.h"

#include "engine/motion/animators/Animator.h"
#include "engine/scene/Entity.h"
#include "game/safemode/brawnlark/play/GameManager.h"
#include "game/safemode/brawnlark/sound/MusicAndSoundsManager.h"

namespace game::brawnlark {

void MenuStart::SetStartGame(bool started) {
    isStartGame = started;
    mainMenuView->SetActive(!started);
    tutorialView->SetActive(started);
}

void MenuStart::PlayGame() {
    if (std::exchange(isStartGame, true)) return;
    MusicAndSoundsManager::PlaySound("Grunt");
    animator->SetTrigger(GameManager::AnimatorPlay);
    Start(ShowTutorial());
}
engine::Routine MenuStart::ShowTutorial() {
    MusicAndSoundsManager::FadeOutMusic(1);
    co_await engine::Seconds(1);
    SetStartGame(true);
}

}  // namespace game::brawnlark
