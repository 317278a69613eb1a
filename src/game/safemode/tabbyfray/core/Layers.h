#pragma once
#include "engine/space/Space.h"

namespace game::tabbyfray {

// The layers that colliders stand on; templates have their numbers.
enum Layer : int {
    kDefaultLayer = 0,
    kIgnoreRaycast = 2,
    kPlayerLayer = 8,
    kEnemyLayer = 9,
    kObstacles = 10,
    kInteractable = 11,
    kLeftMonster = 12,
    kRightMonster = 13
};

template <class... L>
constexpr engine::LayerMask MaskOf(L... layers) {
    return ((1u << static_cast<unsigned>(layers)) | ...);
}

}  // namespace game::tabbyfray
