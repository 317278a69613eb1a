#include "game/safemode/tabbyfray/attacks/Flight.h"

#include "engine/motion/Sequence.h"

namespace game::tabbyfray {

void DestroyLater(engine::Entity& object, double seconds) {
    engine::After(seconds, [&object] { engine::Destroy(object); }).SetLife(object);
}

}  // namespace game::tabbyfray
