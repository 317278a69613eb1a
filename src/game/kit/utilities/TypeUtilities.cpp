/*
 * Searches the engine's list of described types for those that come from a given one, and cleans
 * path strings.
 */
#include "game/kit/utilities/TypeUtilities.h"

#include "engine/base/text/Text.h"

namespace game {

std::vector<const engine::Type*> TypeUtilities::FindAllDerivedTypes(const engine::Type& base, bool includeAbstract) {
    std::vector<const engine::Type*> found;
    for (const engine::Type* type : engine::AllTypes()) {
        if (type->Is(base) && (includeAbstract || type->create)) found.push_back(type);
    }
    return found;
}

std::vector<const engine::Type*> TypeUtilities::FindLeafDerivedTypes(const engine::Type& base, bool includeAbstract) {
    const std::vector<const engine::Type*> all = FindAllDerivedTypes(base, includeAbstract);
    std::vector<const engine::Type*> leaves;
    // Only the filtered list is asked, so without abstract types a class whose direct children are
    // all abstract still counts as a leaf.
    std::ranges::copy_if(all, std::back_inserter(leaves), [&](const engine::Type* type) {
        return std::ranges::none_of(all, [type](const engine::Type* other) { return other->base == type; });
    });
    return leaves;
}

std::string ValidatePath(std::string_view path) {
    std::string valid(path);
    // Erasing comes before trimming, so spaces that stood just inside quotes are trimmed too.
    std::erase_if(valid, [](char c) { return c == '"' || c == ',' || c == '%'; });
    return engine::Trim(valid, " ");
}

}  // namespace game
