#pragma once

namespace game::sablestep {

class PlayerController;

// A simulated player for play scripts and tests: moves to the safest lane, jumps or swings where there is none, and
// presses real keys.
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
    double nextPress_ = 0;  // time from which another jump or swing may follow
    double nextStep_ = 0;
};

}  // namespace game::sablestep
