#pragma once
// The one source of chance: seeded, a run can be played again.
#include "engine/base/Prelude.h"

namespace engine {

class Random {
public:
    explicit Random(std::uint64_t seed = 0) { Seed(seed); }
    void Seed(std::uint64_t seed) { state_ = seed; }

    float Float() { return Float(0, 1); }
    float Float(float from, float to);  // both ends can be drawn
    int Int(int from, int to);          // never `to`; an empty range answers `from`
    std::size_t Index(std::size_t size);
    bool Chance(float of1) { return Float() < of1; }
    template <class T>
    auto& Pick(T& list) {
        return list[Index(list.size())];
    }
    template <class T>
    void Shuffle(T& list) {
        for (std::size_t i = list.size(); i > 1; --i) std::swap(list[i - 1], list[Index(i)]);
    }

private:
    std::uint64_t Next();
    std::uint64_t state_;
};

Random& TheRandom();  // seeded from the clock until someone seeds it

}  // namespace engine
