#pragma once
// For folders that are compiled as one file (cmake/Folders.cmake). Headers are seen once there, by whichever file comes
// first; a type still puts itself on the list only where the .cpp named like its header is compiled.
#include "engine/base/types/Type.h"

namespace engine {

// `files`: "/game/home/UGUI_Home.cpp", ...
constexpr bool IsOneOf(std::string_view header, std::initializer_list<std::string_view> files) {
    const auto stem = [](std::string_view path) { return path.substr(0, path.rfind('.')); };
    for (const std::string_view file : files) {
        if (stem(header).ends_with(stem(file))) return true;
    }
    return false;
}

}  // namespace engine

#undef ENGINE_REG
#define ENGINE_REG(Self) \
    using DescribedHere = typename ::engine::RegisterHere<Self, ::engine::IsOneOf(__FILE__, {COMPILED_TOGETHER})>::Done;
