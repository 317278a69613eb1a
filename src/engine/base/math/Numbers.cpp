#include "engine/base/math/Numbers.h"

namespace engine {
namespace {
constexpr double kPowers[] = {1, 1e1, 1e2, 1e3, 1e4, 1e5, 1e6, 1e7, 1e8, 1e9, 1e10, 1e11, 1e12, 1e13, 1e14, 1e15};

double Scaled(double value, int decimals, double (*round)(double)) {
    const double power = kPowers[std::clamp(decimals, 0, 15)];
    return std::abs(value) < 1e16 / power ? round(value * power) / power : value;  // larger ones have no such decimals
}
}  // namespace

double RoundToEven(double value, int decimals) {
    return Scaled(value, decimals, [](double v) { return std::nearbyint(v); });
}
int RoundToInt(double value) { return Truncate32(std::nearbyint(value)); }
double RoundAway(double value, int decimals) {
    return Scaled(value, decimals, [](double v) { return std::round(v); });
}

std::int32_t Truncate32(double value) {
    if (!(std::abs(value) < 0x1p63)) return 0;
    return static_cast<std::int32_t>(static_cast<std::int64_t>(value));
}

bool NearlyEqual(float a, float b) {
    constexpr float least = 8 * std::numeric_limits<float>::denorm_min();
    return a == b || std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), least);
}

}  // namespace engine
