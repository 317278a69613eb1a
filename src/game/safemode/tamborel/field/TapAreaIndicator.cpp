/*
 * Gives a lane's marker its picture and makes its particles drift by turns outwards and inwards.
 */
#include "game/safemode/tamborel/field/TapAreaIndicator.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/Particles.h"

namespace game::tamborel {

void TapAreaIndicator::ShowLane(std::size_t lane) {
    // With more lanes than pictures they repeat: of three, lane 3 shows the first.
    if (_face && !_faces.empty()) _face->sprite = _faces[lane % _faces.size()];
}

engine::Routine TapAreaIndicator::Drift() {
    for (float direction = 1; _particle; direction = -direction) {
        _particle->radial = _orbitalSpeed * direction;
        co_await engine::Seconds(_duration);
    }
}

}  // namespace game::tamborel
