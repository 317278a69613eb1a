#include "game/themes/variants/ThemeGirl.h"

#include "game/gameplay/tiles/TileBase.h"

namespace game {

void ThemeGirl::ChangeBgMainSprite(int idx) {
    ThemeStageNew::ChangeBgMainSprite(idx);
    ShowOfMood(girlSprite, modeChangeGirls, idx);
}

}  // namespace game
