#pragma once
#include "engine/base/types/Type.h"

namespace game {

// Which classes come from a described one.
struct TypeUtilities {
    static std::vector<const engine::Type*> FindAllDerivedTypes(const engine::Type& base, bool includeAbstract);
    static std::vector<const engine::Type*> FindLeafDerivedTypes(const engine::Type& base, bool includeAbstract);
};

// Without quotes, commas, percent signs, and spaces at the ends.
std::string ValidatePath(std::string_view path);

}  // namespace game
