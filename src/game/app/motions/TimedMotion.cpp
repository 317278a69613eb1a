/*
 * Plays the show motion unaided where no scene stack exists.
 */
#include "game/app/motions/TimedMotion.h"

#include "game/app/stack/SSSceneManager.h"

namespace game {

void TimedMotion::OnFirstFrame() {
    if (!SSSceneManager::Instance()) PlayShow();
}

}  // namespace game
