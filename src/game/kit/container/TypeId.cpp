#include "game/kit/container/TypeId.h"

namespace game {

std::string_view TypeId::SimpleName() const {
    const std::size_t colon = name.substr(0, name.find('<')).rfind(':');
    return colon == name.npos ? name : name.substr(colon + 1);
}

}  // namespace game
