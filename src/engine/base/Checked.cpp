#include "engine/base/Checked.h"

#include "engine/base/OrderedMap.h"

namespace engine {

void ThrowOutside(std::size_t index, std::size_t size) {
    if (size == 0) throw std::out_of_range("it is empty");
    throw std::out_of_range("index " + std::to_string(static_cast<std::int64_t>(index)) + " is outside of " +
                            std::to_string(size));
}
void ThrowKeyTwice() { throw std::invalid_argument("the key is there already"); }
void ThrowNoSuchKey() { throw std::out_of_range("no such key"); }

}  // namespace engine
