#pragma once
#include "game/safemode/kit/play/SafeModeHitData.h"

namespace game::safemode {

// What one play has come to.
struct ResultData {
    int score = 0, maxCombo = 0;
    std::map<SafeModeHitResult, int> hitCounts{
        {SafeModeHitResult::Perfect, 0}, {SafeModeHitResult::Good, 0}, {SafeModeHitResult::Miss, 0}};

    int totalNotes() const;
    int accuracy() const;  // in percent; a good hit is half a perfect one
};
using ResultDataRef = std::shared_ptr<ResultData>;

}  // namespace game::safemode
