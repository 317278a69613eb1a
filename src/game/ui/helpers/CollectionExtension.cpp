/*
 * Decides for TryGetValue whether an index lies within a list, and logs a warning with the numbers
 * when it does not.
 */
#include "game/ui/helpers/CollectionExtension.h"

#include <fmt/format.h>

#include "game/kit/logging/LogV2.h"

namespace game::CollectionExtension {

bool CheckIndex(int index, std::size_t count) {
    // The sign is checked before the cast, which would turn -1 into a huge number.
    if (index >= 0 && static_cast<std::size_t>(index) < count) return true;
    LogV2::LogWarning(
        index < 0 ? fmt::format("try get value error, index invalid {}", index)
                  : fmt::format("try get value error, index out of range index {} list count: {}", index, count));
    return false;
}

}  // namespace game::CollectionExtension
