/*
 * Writes newColor, alpha included, into those targets that have a colour.
 */
#include "game/effects/designer/objects/ChangeColor.h"

namespace game {

void ChangeColor::OnEnabled() {
    for (const auto& target : WithColor(targetObjects)) *ColorOf(target) = newColor;
}

}  // namespace game
