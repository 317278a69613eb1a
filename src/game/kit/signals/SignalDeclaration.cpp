#include "game/kit/signals/SignalDeclaration.h"

#include <fmt/format.h>

namespace game {

AsyncNotEnabled::AsyncNotEnabled(std::string_view use, std::string_view signal)
    : std::logic_error(fmt::format("Asynchronous {} is not enabled for signal type {}. Ensure that the signal was "
                                   "declared with async support.",
                                   use, signal)) {}

}  // namespace game
