/*
 * Changes the dancer's picture together with the background, from one index.
 */
#include "game/themes/variants/ThemeGirl.h"

namespace game {

void ThemeGirl::ChangeBgMainSprite(int idx) {
    ThemeStageNew::ChangeBgMainSprite(idx);
    ShowOfMood(girlSprite, modeChangeGirls, idx);
}

}  // namespace game
