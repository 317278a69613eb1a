#pragma once
#include <charconv>

#include "engine/base/Prelude.h"

namespace engine {

// The number that the whole text is, whatever the machine's language. Nothing when anything stands before or after it,
// spaces and a plus included, or when it does not fit a T.
template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    T number = 0;
    const auto [rest, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && rest == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

}  // namespace engine
