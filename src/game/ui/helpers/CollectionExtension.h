#pragma once
#include "engine/base/math/Random.h"

// Picking from lists and joining maps. Shuffling is engine::TheRandom().Shuffle; AddMissing stands in the kit's
// Extensions.h.
namespace game::CollectionExtension {

template <class List, class T = typename List::value_type>
T GetRandom(const List& source) {  // of an empty list: an empty T
    if (source.empty()) return T();
    return *std::next(source.begin(), static_cast<std::ptrdiff_t>(engine::TheRandom().Index(source.size())));
}

template <class List, class T = typename List::value_type>
std::vector<T> GetRandomList(const List& source, std::size_t number) {  // none twice; all, when there are fewer
    std::vector<T> drawn(source.begin(), source.end());
    engine::TheRandom().Shuffle(drawn);
    while (drawn.size() > number) drawn.pop_back();
    return drawn;
}

bool CheckIndex(int index, std::size_t count);  // warns of a bad one
template <class T>
T TryGetValue(const std::vector<T>& source, int index, std::type_identity_t<T> defaultValue = {}) {
    return CheckIndex(index, source.size()) ? source[static_cast<std::size_t>(index)] : defaultValue;
}

template <class Map>
void Union(Map& source, const Map& other) {  // where both have a key, the other's value wins
    for (const auto& [key, value] : other) source[key] = value;
}

template <class T>
std::unordered_set<T> ToHashSet(const std::vector<T>& source) {
    return {source.begin(), source.end()};
}

}  // namespace game::CollectionExtension
