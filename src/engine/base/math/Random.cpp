#include "engine/base/math/Random.h"

#include "engine/base/PerRun.h"

namespace engine {

std::uint64_t Random::Next() {  // SplitMix64
    std::uint64_t z = state_ += 0x9E3779B97F4A7C15;
    z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
    z = (z ^ z >> 27) * 0x94D049BB133111EB;
    return z ^ z >> 31;
}

float Random::Float(float from, float to) {
    constexpr std::uint64_t most = (1 << 24) - 1;
    const float part = static_cast<float>(Next() >> 40) / static_cast<float>(most);
    return part == 1 ? to : from + (to - from) * part;
}
int Random::Int(int from, int to) {
    const std::int64_t width = std::int64_t{to} - from;
    if (width == 0) return from;
    const auto drawn = static_cast<std::int64_t>(Next() % static_cast<std::uint64_t>(std::abs(width)));
    return static_cast<int>(width > 0 ? from + drawn : from - drawn);  // 5 to 2 gives 5, 4 or 3
}
std::size_t Random::Index(std::size_t size) { return size == 0 ? 0 : Next() % size; }

Random& TheRandom() {
    struct Seeded : Random {
        Seeded() : Random(static_cast<std::uint64_t>(std::chrono::system_clock::now().time_since_epoch().count())) {}
    };
    static PerRun<Seeded> random;
    return *random;
}

}  // namespace engine
