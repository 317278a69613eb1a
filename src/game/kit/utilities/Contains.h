/*
 * Searches a range from front to back, comparing what `of` makes of each element with the value.
 */
#pragma once
#include "engine/base/Prelude.h"

namespace game {

template <class List, class T, class Of = std::identity>
bool Contains(const List& list, const T& value, Of of = {}) {
    return std::ranges::find(list, value, of) != std::ranges::end(list);
}

}  // namespace game
