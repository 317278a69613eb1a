#pragma once
#include "engine/base/Prelude.h"

namespace game {

// A list's last entry stands for all behind it. An empty one gives a T().
template <class T>
T AtOrLast(const std::vector<T>& list, std::size_t index) {
    return list.empty() ? T() : list[std::min(index, list.size() - 1)];
}

}  // namespace game
