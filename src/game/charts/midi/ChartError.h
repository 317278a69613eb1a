#pragma once
#include <stdexcept>

namespace game::midi {

// A chart that a parser cannot make sense of. The generator then tries the next parser.
struct ChartError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

}  // namespace game::midi
