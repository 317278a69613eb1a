#pragma once
// Rounding and comparing by the rules that scores, charts and layouts count on.
#include "engine/base/Prelude.h"

namespace engine {

// Halves go to the even neighbour: 2.5 is 2, 3.5 is 4.
double RoundToEven(double value, int decimals = 0);
int RoundToInt(double value);  // halves go to the even neighbour, too
// Halves go away from zero: 2.5 is 3, -2.5 is -3.
double RoundAway(double value, int decimals = 0);

// Towards zero; what does not fit 32 bits wraps around, and what is no number is 0.
std::int32_t Truncate32(double value);

// a + b, held at the ends of the type's range: for counters that an edited save may have put near them.
template <class T>
constexpr T SaturatingAdd(T a, std::type_identity_t<T> b) {
    T sum = 0;
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    return b > 0 ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}

// Equal but for a millionth of the larger one.
bool NearlyEqual(float a, float b);

}  // namespace engine
