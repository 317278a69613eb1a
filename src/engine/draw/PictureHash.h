#pragma once
// A number for all that decides what a picture looks like: frames with the same one look the same.
#include "engine/draw/DrawList.h"

namespace engine {

template <class T>
void MixIn(std::size_t& hash, const T* values, std::size_t count = 1) {
    const std::string_view bytes(reinterpret_cast<const char*>(values), count * sizeof(T));
    hash = hash * 1099511628211u ^ std::hash<std::string_view>()(bytes);
}
// All that the GPU is told of a call beside its points.
void MixIn(std::size_t& hash, const DrawList::Call& call);

}  // namespace engine
