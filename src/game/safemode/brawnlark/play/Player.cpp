/*
 * Answers a press with the grunt of the button and its animation on the beat.
 */
#include "game/safemode/brawnlark/play/Player.h"

#include "game/safemode/brawnlark/sound/SoundManager.h"
#include "game/safemode/brawnlark/stage/SyncedAnimator.h"

namespace game::brawnlark {

void Player::TriggerAnimation(PlayerInputType keyCode, float beatStart, float beatCount, bool isWrong) {
    SoundManager::PlayGrunt(keyCode);
    // A wrong answer with LeftArrow triggers "LeftWrong". A button without an entry makes at()
    // throw.
    syncedAnimator->TriggerAnimation(inputAnimationKeys.at(keyCode) + (isWrong ? "Wrong" : ""), beatStart, beatCount);
}

}  // namespace game::brawnlark
