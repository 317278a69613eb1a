/*
 * Sets the scale if width over height is less than 0.1 from 0.75: 0.8 qualifies, 0.5625 doesn't.
 */
#include "game/ui/widgets/screen/ResizeTablet.h"

#include "engine/base/math/Math.h"
#include "engine/draw/Screen.h"

namespace game {

void ResizeTablet::OnFirstFrame() {
    const engine::Vec2 size = engine::TheScreen().Size();
    if (Approximation(size.x / size.y, TABLET_RATIO, 0.1f)) Owner().SetLocalScale(engine::Vec3(scaleSize));
}

}  // namespace game
