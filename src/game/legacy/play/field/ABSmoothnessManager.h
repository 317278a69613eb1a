#pragma once
#include "engine/base/Prelude.h"

namespace game {

enum class SmoothnessOption : int { NONE = -1, CURRENT = 0, OPTION_1 = 1, OPTION_2 = 2, OPTION_3 = 3 };

// An A/B test of the older play's earlier variant. With the options 2 and 3, who taps far from the perfect line hears
// the song more softly; with option 2, the song also begins by itself, once the first tile is on the line.
struct ABSmoothnessManager {
    static SmoothnessOption GetCurrOptionSmoothness();  // drawn once, and kept
    static void GMSetSmooth(int option);
    // `position`: units above the lower edge, of a screen that is 10.8 of them wide.
    static float GetRealVolume(float position);
};

}  // namespace game
