/*
 * Sets one of three fixed scales each time it is enabled, by the screen's pixels and proportions.
 */
#include "game/ui/widgets/buttons/EffectButton.h"

#include "engine/base/math/Math.h"
#include "engine/draw/Screen.h"

namespace game {

void EffectButton::OnEnabled() {
    const engine::Vec2 size = engine::TheScreen().Size();
    const float aspect = size.x / size.y;
    // Tested first, so it wins over tall: 1536 by 2048 is a tablet at 0.75, 1170 by 2532 is tall
    // at 0.46, 1080 by 1920 is neither.
    const bool isTablet = aspect > 0.74f || (size.x > 1500 && size.y > 2000);
    const bool isTall = size.x >= 828 && aspect <= 0.55f && size.y >= 1792;
    Owner().SetLocalScale(isTablet ? engine::Vec3(0.51f, 0.48f, 1)
                          : isTall ? engine::Vec3(0.33f, 0.4f, 1)
                                   : engine::Vec3(0.39f, 0.43f, 1));
}

}  // namespace game
