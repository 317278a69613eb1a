#pragma once
#include "engine/base/Prelude.h"

namespace game {

// Judges how far from the usual place the player taps: a little is nothing, more is corrected once it was seen often
// enough, the widest at once, but not twice in a row.
class TapOffsets {
public:
    TapOffsets();  // as the A/B test of smooth play wants it

    // Whether tiles are to move by this offset, in units of the field, up or down.
    bool Corrects(float delta);
    void Clear() { up_.seen = down_.seen = {}; }

private:
    struct Direction {
        std::vector<int> limits;  // how many taps of a band, or wider ones, are let pass
        std::array<int, 4> seen{};
        bool Counts(std::size_t band);
    };
    void FollowWidest(bool isWidest);

    std::vector<int> bands_;  // ascending
    Direction up_, down_;
    int widestRun_ = 0;
};

}  // namespace game
