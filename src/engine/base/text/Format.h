#pragma once
// Numbers as players read them: 12,345 or 0.5 or 007. Only grouped forms follow the player's language (NumberMarks.h).
#include "engine/base/types/Argument.h"

namespace engine {

// `form` is a letter and a number of digits:
//     N1  12,345.7    grouped        D3  007     at least so many digits    P1  12.3%
//     F1  12345.7     not grouped    X2  0F      hexadecimal
// or a pattern in which 0 is always a digit and # only where there is one: "0.#", "#,##0", "00", "0%", "#0.000s".
// Without a form the number has as few digits as tell it from all others. Halves round away from zero.
std::string FormatNumber(const Argument& number, std::string_view form = {});

// Format("{0} of {1:N0}", 3, 1000), with {0,6} or {0,-6} for a width and {{ for a brace. Throws if one is missing.
std::string FormatAll(std::string_view pattern, std::span<const Argument> values);
template <class... A>
std::string Format(std::string_view pattern, const A&... values) {
    const std::array<Argument, sizeof...(A)> all{Argument(values)...};
    return FormatAll(pattern, all);
}

}  // namespace engine
