#pragma once
#include "engine/draw/Screen.h"

namespace game {

// The screen-shape test that decides tablet layouts: anything wider than 1 : 2 counts, so 1080 by 1920 does.
struct DeviceIdentifier {
    static float GetAspectRatio() { return engine::TheScreen().Size().x / engine::TheScreen().Size().y; }
    static bool IsTablet() { return GetAspectRatio() > 0.5f; }
};

}  // namespace game
