#pragma once
#include <chrono>

namespace game {

// The real time since it was made, for those who look at the log for what is slow.
class Elapsed {
public:
    double Milliseconds() const {
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start_).count();
    }

private:
    std::chrono::steady_clock::time_point start_ = std::chrono::steady_clock::now();
};

}  // namespace game
