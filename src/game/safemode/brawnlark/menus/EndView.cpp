#include "game/safemode/brawnlark/menus/EndView.h"

#include "engine/motion/animators/Animator.h"
#include "game/safemode/brawnlark/play/GameManager.h"
#include "game/safemode/brawnlark/sound/MusicAndSoundsManager.h"
#include "game/safemode/kit/SafeModeSceneManager.h"

namespace game::brawnlark {

using safemode::SafeModeSceneManager;
using safemode::SafeModeSceneName;

void EndView::QuitButtonClick() {
    if (!std::exchange(clickBtn, true))
        SafeModeSceneManager::LoadSceneAsyncRemote(SafeModeSceneName::SafeMode_GameSelection);
}
void EndView::RetryButtonClick() {
    if (std::exchange(clickBtn, true)) return;
    MusicAndSoundsManager::PlaySound("Grunt");
    bgAnimator->SetTrigger(GameManager::AnimatorPlay);
    Start(LoadGame());
}
engine::Routine EndView::LoadGame() {
    MusicAndSoundsManager::FadeOutMusic(1);
    co_await engine::Seconds(1);
    SafeModeSceneManager::LoadSceneAsyncRemote(SafeModeSceneName::Brawnlark_GamePlay);
}

}  // namespace game::brawnlark
