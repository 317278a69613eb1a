/*
 * Multiplies both end widths of the line renderers below its object, so repeated calls build on
 * each other.
 */
#include "game/ui/widgets/motion/ParticleScale.h"

#include "engine/draw/LineRenderer.h"

namespace game {

void ParticleScale::ScaleTrailRenderers(float scaleFactor) const {
    for (engine::LineRenderer* trail : Owner().GetAllBelow<engine::LineRenderer>()) {
        trail->startWidth *= scaleFactor;
        trail->endWidth *= scaleFactor;
    }
}

}  // namespace game
