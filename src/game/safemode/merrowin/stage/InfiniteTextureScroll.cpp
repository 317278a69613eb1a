/*
 * Scrolls the texture each frame; with withTheSong set, it stands still while no core exists or
 * nothing plays.
 */
#include "game/safemode/merrowin/stage/InfiniteTextureScroll.h"

#include "game/safemode/kit/play/SafeModeGameplayCore.h"

namespace game::merrowin {

void InfiniteTextureScroll::OnFrame() {
    const safemode::SafeModeGameplayCore* play = safemode::SafeModeGameplayCore::Instance();
    if (!withTheSong || (play && play->IsPlaying)) Scroll({speedX, speedY});
}

}  // namespace game::merrowin
