#pragma once
// What tiles ask of the camera of a play.
#include "engine/base/math/Math.h"

namespace game {

struct StartCameraZoomSignal {
    float ZoomInPercentage = 1;  // of what it usually sees
    float Duration = 0;          // seconds until it sees that much
};
struct StopCameraZoomSignal {
    float Duration = 0;
};
struct SpamNoteCameraZoomSignal {
    engine::Vec3 TapWorldPosition{0};
};
struct SpamNoteCameraShakeSignal {};

}  // namespace game
