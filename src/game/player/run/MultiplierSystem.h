#pragma once
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// The score multiplier: by how much each hit of a play is multiplied. It is off unless an A/B test turns it on.
class MultiplierSystem : public SingletonOf<MultiplierSystem> {
public:
    bool IsUsingMultiplier() const;
    int MaxCap() const;
    int CurrentMultiplier() const;  // the player's own, capped
    int TotalMultiplier() const;    // the player's own with the boosts of the present play
    void IncreaseMultiplier() const;

    int BoostedMultiplier = 0;  // what a boost adds, for the present play only
};

}  // namespace game
