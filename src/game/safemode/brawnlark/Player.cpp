#include "game/safemode/brawnlark/Player.h"

#include "game/safemode/brawnlark/SoundManager.h"
#include "game/safemode/brawnlark/SyncedAnimator.h"

namespace game::brawnlark {

void Player::TriggerAnimation(PlayerInputType keyCode, float beatStart, float beatCount, bool isWrong) {
    SoundManager::PlayGrunt(keyCode);
    syncedAnimator->TriggerAnimation(inputAnimationKeys.at(keyCode) + (isWrong ? "Wrong" : ""), beatStart, beatCount);
}

}  // namespace game::brawnlark
