#include "game/songlists/card/ButtonSongCardAnimation.h"

#include "engine/ui/CanvasGroup.h"

namespace game {

void ButtonSongCardAnimation::ApplyEased(float eased) {
    if (!ShouldAnimate) return;
    if (_canvasGroup) _canvasGroup->alpha = eased;
    Owner().SetActive(eased > 0);
}

}  // namespace game
