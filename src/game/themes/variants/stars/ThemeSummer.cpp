/*
 * Answers the star phases: phase 1 starts the ball and sets the pace of the clouds, phase 2 shows
 * the birds, and phase 3 recolours the clouds.
 */
#include "game/themes/variants/stars/ThemeSummer.h"

#include "game/themes/decor/CloudsMove.h"

namespace game {

void ThemeSummer::OnPhase(int phase) {
    if (phase == 1) PlayNowAndThen(ballAnm, 8, 20);
    if (phase == 2) Show({birds});
    for (const auto& cloud : clouds) {
        if (phase == 1) {
            cloud->speed = speed_1_star_clouds;
            cloud->randomDelay = speed_1_star_clouds - 5;
        }
        if (phase == 3) cloud->rend->color = colorClouds;
    }
}

}  // namespace game
