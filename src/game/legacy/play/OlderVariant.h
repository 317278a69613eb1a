#pragma once
#include "engine/base/Prelude.h"
#include "game/legacy/play/field/ABSmoothnessManager.h"

namespace game {

// What sets the two variants of the older play apart. `useBackupGamePlay` chooses the earlier one as the scene is made.
struct OlderVariant {
    static OlderVariant Chosen();

    bool meetsFinger = true;       // coming tiles move to where the player taps, and lanes follow from the last tile
    int tilesAhead = 10;           // how many tiles are made before the start
    std::size_t mostRecycled = 4;  // at most so many tiles are used again in one frame
    int pointsForGood = 0, pointsForBad = 0;
    std::vector<float> valueContinue;          // parts of the best score from which the play may go on, once each
    int firstPrice = 0;                        // diamonds
    bool isPricePower = false;                 // 5, 25, 125 in place of 5, 10, 15
    double beforeTurn = 0.2, afterTurn = 1.5;  // seconds for which the field stands before the song begins anew
    SmoothnessOption smooth = SmoothnessOption::CURRENT;  // only the earlier variant has another

    // The height of a tap decides how loud the song is.
    bool HearsHeight() const { return smooth == SmoothnessOption::OPTION_2 || smooth == SmoothnessOption::OPTION_3; }
    // The song begins once the first tile is on the perfect line, tapped or not.
    bool BeginsByItself() const { return smooth == SmoothnessOption::OPTION_2; }

    int PriceAfter(int numContinue) const;
};

}  // namespace game
