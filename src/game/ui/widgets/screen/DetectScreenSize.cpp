/*
 * Sorts the device into a class on creation, by its diagonal in inches and its long side over its
 * short one.
 */
#include "game/ui/widgets/screen/DetectScreenSize.h"

#include "engine/base/math/Math.h"
#include "engine/draw/Screen.h"

namespace game {

float DetectScreenSize::DeviceDiagonalSizeInInches() {
    return glm::length(engine::TheScreen().Size() / engine::TheScreen().dpi);
}

void DetectScreenSize::OnCreated() {
    const engine::Vec2 size = engine::TheScreen().Size();
    const float diagonal = DeviceDiagonalSizeInInches(), ratio = std::max(size.x, size.y) / std::min(size.x, size.y);
    if (diagonal > 6.5f && ratio < 2) scaleScreenType = ScaleScreenType::Ipad;
    if (diagonal >= 6 && ratio >= 2) scaleScreenType = ScaleScreenType::Promax;
    // The last match wins: 7 inches at 1920 by 1080 is first Ipad, then FullHD. Without a match it
    // stays FullHD.
    if (ratio >= 1.7f && ratio <= 1.8f) scaleScreenType = ScaleScreenType::FullHD;
}

}  // namespace game
