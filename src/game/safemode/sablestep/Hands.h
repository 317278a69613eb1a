#pragma once
#include "engine/scene/Entity.h"

namespace game::sablestep {

class PlayerController;

// A player made of rules: looks at the attacks on their way, walks to the safest lane and jumps or swings where there
// is none. Presses keys like anybody else. For play scripts and tests.
class Hands {
public:
    void Play();  // each frame

private:
    struct Wave {         // attacks that reach the player together
        float touch = 0;  // seconds until then
        std::array<int, 5> danger{};
    };
    static std::vector<Wave> WavesAhead(const PlayerController& player);
    static int ChooseLane(std::span<const Wave> waves, int lane);
    double nextPress_ = 0;  // of a jump or swing, while the last one lasts
    double nextStep_ = 0;
};

}  // namespace game::sablestep
